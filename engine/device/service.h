#pragma once

#include <memory>

// What only the device can do: one class for each job. Its own functions are the desktop's;
// other devices, and tests, put in a version that overrides them.
template <class Service>
class DeviceService {
public:
    virtual ~DeviceService() = default;

    static Service &instance()
    {
        if (!current())
            use<Service>();
        return *current();
    }

    template <class Version>
    static Version &use()
    {
        current() = std::make_unique<Version>();
        return static_cast<Version &>(*current());
    }

private:
    static std::unique_ptr<Service> &current()
    {
        static std::unique_ptr<Service> service;
        return service;
    }
};

#pragma once

#include <QVariant>

// What the game keeps on the device from one run to the next, by key. Secrets have a place of
// their own: engine/device/credentials.h.
QVariant storedValue(const QString &key);
void store(const QString &key, const QVariant &value);

// The fallback also stands in for what can't be read as such a value.
template <class Value>
Value stored(const QString &key, const Value &fallback = {})
{
    QVariant value = storedValue(key);
    return value.convert(QMetaType::fromType<Value>()) ? value.value<Value>() : fallback;
}

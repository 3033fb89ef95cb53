#pragma once

// What nearly every file needs. Each compilation pays for what stands here: nothing larger.
#include <QtCore/QHash>
#include <QtCore/QList>
#include <QtCore/QPointer>
#include <QtCore/QString>
#include <QtCore/QUrl>
#include <QtQml/QQmlEngine>
#include <QtQuick/QQuickItem>
#include <QtQuick/QQuickWindow>

#include <algorithm>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

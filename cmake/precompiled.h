#pragma once

#include <QtCore/QtCore>
#include <QtNetwork/QtNetwork>
#include <QtQml/QtQml>
#include <QtQuick/QQuickItem>
#include <QtQuick/QQuickWindow>

#include <algorithm>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

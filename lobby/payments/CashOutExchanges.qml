pragma ComponentBehavior: Bound

import QtQuick

// Who got what for his Gold.
TextTable {
    none: "Chưa có ai đổi thưởng"
    delegate: TextRow {
        required property int index
        required property var modelData

        texts: [index + 1, ...modelData]
        shares: [0.08, 0.26, 0.3, 0.16, 0.2]
    }
}

import Lobby

// The tabs of a service.
TabRow {
    required property TabbedPanel panel

    tabs: panel.tabs
    current: panel.tab
    locked: panel.sliding
    onChosen: key => panel.openTab(key)
}

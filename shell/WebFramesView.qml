import Shell

WebFrames {
    id: web

    anchors.fill: parent
    frames: ({
        [WebFrames.Purpose.Verification]: verification,
        [WebFrames.Purpose.LostPassword]: lostPassword
    })
    pages: ({
        [WebFrames.Purpose.Verification]: verification.page,
        [WebFrames.Purpose.LostPassword]: lostPassword.page
    })

    WebFrame {
        id: verification

        title: "Xác nhận"
        onCloseClicked: web.closeWebViewAuthen()
    }
    WebFrame {
        id: lostPassword

        title: "Quên mật khẩu"
        onCloseClicked: web.closeWebViewLostPass()
    }
}

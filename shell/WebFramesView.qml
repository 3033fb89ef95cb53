import Shell

WebFrames {
    id: frames

    anchors.fill: parent
    loadingGojList: ({
        [WebFrames.Goj.Authen]: authen,
        [WebFrames.Goj.LostPassword]: lostPassword
    })
    pages: ({
        [WebFrames.Goj.Authen]: authen.page,
        [WebFrames.Goj.LostPassword]: lostPassword.page
    })

    WebFrame {
        id: authen

        title: "Xác nhận"
        onCloseClicked: frames.closeWebViewAuthen()
    }
    WebFrame {
        id: lostPassword

        title: "Quên mật khẩu"
        onCloseClicked: frames.closeWebViewLostPass()
    }
}

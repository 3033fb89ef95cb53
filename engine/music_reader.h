#pragma once

#include <QByteArrayView>

#include <array>
#include <memory>

struct OggVorbis_File;

// Decodes an Ogg Vorbis file while it plays, round and round without a seam.
class MusicReader {
public:
    explicit MusicReader(QByteArrayView file);
    ~MusicReader();
    Q_DISABLE_COPY_MOVE(MusicReader)

    // The next samples, as a WAV file has them.
    QByteArrayView read();

private:
    long decode();

    std::unique_ptr<OggVorbis_File> m_decoder;
    std::array<char, 4096> m_samples{};
};

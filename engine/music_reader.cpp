#include "engine/music_reader.h"

#include <vorbis/vorbisfile.h>

MusicReader::MusicReader(QByteArrayView file) : m_decoder(std::make_unique<OggVorbis_File>())
{
    FILE *stream = fmemopen(const_cast<char *>(file.data()), size_t(file.size()), "rb");
    ov_open_callbacks(stream, m_decoder.get(), nullptr, 0, OV_CALLBACKS_DEFAULT);
}

MusicReader::~MusicReader()
{
    ov_clear(m_decoder.get());
}

QByteArrayView MusicReader::read()
{
    long size = decode();
    if (size == 0 && ov_pcm_seek(m_decoder.get(), 0) == 0)
        size = decode();
    return {m_samples.data(), std::max(size, 0L)};
}

long MusicReader::decode()
{
    constexpr int LittleEndian = 0;
    constexpr int Signed = 1;
    int section = 0;
    return ov_read(m_decoder.get(), m_samples.data(), int(m_samples.size()), LittleEndian,
                   sizeof(qint16), Signed, &section);
}

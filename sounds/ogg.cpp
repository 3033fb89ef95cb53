/*
 * Encodes the samples as mono Ogg Vorbis and writes them to a file. They go through in chunks: the
 * encoder cuts them into blocks, blocks become packets, and the stream gathers packets into pages,
 * which are written as they fill up. The three headers must go in before the first samples, and
 * what the stream still holds at the end is flushed.
 */
#include "sounds/synth.h"

#include <algorithm>
#include <fstream>

#include <vorbis/vorbisenc.h>

void Sound::saveOgg(const std::string &path) const
{
    constexpr float Quality = 0.4F;
    constexpr int Serial = 1; // always the same, for builds are alike
    std::ofstream file(path, std::ios::binary);
    // Header and body lie in the stream's own memory, which later calls reuse, so a page is
    // written at once.
    const auto write = [&](const ogg_page &page) {
        file.write(reinterpret_cast<const char *>(page.header), page.header_len);
        file.write(reinterpret_cast<const char *>(page.body), page.body_len);
    };

    vorbis_info info;
    vorbis_info_init(&info);
    vorbis_encode_init_vbr(&info, 1, long(Rate), Quality);
    vorbis_comment comment;
    vorbis_comment_init(&comment);
    vorbis_dsp_state encoder;
    vorbis_analysis_init(&encoder, &info);
    vorbis_block block;
    vorbis_block_init(&encoder, &block);
    ogg_stream_state stream;
    ogg_stream_init(&stream, Serial);

    ogg_packet packet;
    ogg_page page;
    ogg_packet comments;
    ogg_packet codebooks;
    vorbis_analysis_headerout(&encoder, &comment, &packet, &comments, &codebooks);
    for (ogg_packet *header : {&packet, &comments, &codebooks})
        ogg_stream_packetin(&stream, header);
    while (ogg_stream_flush(&stream, &page)) // samples begin on a page of their own
        write(page);

    constexpr size_t Chunk = 4096;
    // taken starts at 1 only to enter the loop. 10000 samples go in as 4096, 4096, 1808 and 0, and
    // the 0 makes the encoder hand out its last blocks.
    for (size_t from = 0, taken = 1; taken; from += taken) { // an empty chunk is the end
        taken = std::min(Chunk, m_samples.size() - from);
        float *samples = vorbis_analysis_buffer(&encoder, Chunk)[0];
        std::copy_n(m_samples.data() + from, taken, samples);
        vorbis_analysis_wrote(&encoder, int(taken));
        while (vorbis_analysis_blockout(&encoder, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            while (vorbis_bitrate_flushpacket(&encoder, &packet)) {
                ogg_stream_packetin(&stream, &packet);
                while (ogg_stream_pageout(&stream, &page))
                    write(page);
            }
        }
    }
    while (ogg_stream_flush(&stream, &page))
        write(page);

    // Cleared in reverse order, since the block leans on the encoder and the encoder on info.
    ogg_stream_clear(&stream);
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&encoder);
    vorbis_comment_clear(&comment);
    vorbis_info_clear(&info);
}

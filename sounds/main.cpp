/*
 * Renders each clip in turn: play, bring to its loudness, save. Effects become WAV files and music
 * becomes looping Ogg files. Without exactly one argument, the folder, nothing is written and 1 is
 * returned.
 */
#include "sounds/clips.h"

// Writes every sound of the game into a folder.
int main(int count, char **arguments)
{
    if (count != 2)
        return 1;
    const auto make = [&](const std::vector<Clip> &clips, Sound::Kind kind) {
        for (const Clip &clip : clips) {
            Sound sound(clip.seconds, kind);
            clip.play(sound);
            sound.finish(clip.loudness);
            const std::string path = std::string(arguments[1]) + '/' + clip.name;
            if (kind == Sound::Kind::Loop)
                sound.saveOgg(path + ".ogg");
            else
                sound.saveWav(path + ".wav");
        }
    };
    make(effects, Sound::Kind::Once);
    make(music, Sound::Kind::Loop);
}

#include "engine/sound/music_score.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/core/error.h"
#include "engine/data/record.h"
#include "engine/sound/sound_finish.h"

using namespace engine;

namespace {
MusicScore Score(const std::string& line) {
    return ReadRecord<MusicScore>(R"({
        "tempo": 120, "bars": 1, "form": "AB",
        "instruments": { "pipe": { "layers": [ { "sustain": true, "decay": 0.4 } ] } },
        "tracks": [ { "instrument": "pipe", "lines": { "A": ")" +
                                      line + R"(" } } ] })",
                                  "score");
}
// The strength of the left channel over a tenth of a second.
float StrengthAt(const Samples& music, float time) {
    double sum = 0;
    for (size_t i = 0; i < Samples::Count(0.1f); ++i)
        sum += std::pow(music.values[(Samples::Count(time) + i) * 2], 2);
    return static_cast<float>(std::sqrt(sum / static_cast<double>(Samples::Count(0.1f))));
}
}  // namespace

TEST(MusicScoreTest, PlaysWhatIsWrittenAndBeginsAnewWithoutASeam) {
    const Samples music = MakeMusic(Score("A4 - - - . . . . . . . . C5 - - -"));
    ASSERT_EQ(music.values.size(), 2 * Samples::Count(4));  // two bars of four beats of half a second
    EXPECT_GT(StrengthAt(music, 0.2f), 0.05f);
    EXPECT_LT(StrengthAt(music, 1.2f), 0.01f);
    EXPECT_GT(StrengthAt(music, 1.7f), 0.05f);
    EXPECT_LT(StrengthAt(music, 3), 0.01f);  // part B is silent

    // A note that is still sounding at the end goes on at the beginning.
    MusicScore score = Score(". . . . . . . . . . . . . . A4 -");
    score.form = "A";
    const Samples loop = MakeMusic(score);
    EXPECT_GT(StrengthAt(loop, 0), 0.02f);
    const float seam = std::abs(loop.values.front() - loop.values[loop.values.size() - 2]);
    EXPECT_LT(seam, 0.05f);
}

TEST(MusicScoreTest, NamesTheWordThatNobodyCanPlay) {
    EXPECT_NO_THROW(CheckScore(Score("X x o . - | A4+C#5+Eb5")));
    try {
        CheckScore(Score("A4 H4"));
        FAIL();
    } catch (const Error& error) {
        EXPECT_STREQ(error.what(), "pipe, part A: 'H4' is no note, chord, stroke, '-' or '.'");
    }
}

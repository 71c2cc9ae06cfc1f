#include "engine/animation/clip.h"

#include <gtest/gtest.h>

#include "engine/animation/clip_reader.h"
#include "engine/core/error.h"

using namespace engine;

namespace {

Vec3 Along(const BodyPose& pose, Bone bone) { return pose[bone] * Vec3(0, -1, 0); }

BodyPose At(const ClipLibrary& clips, const char* name, float at) {
    BodyPose pose;
    clips[name].Sample(at, pose);
    return pose;
}

void ExpectNear(Vec3 actual, Vec3 expected) { EXPECT_LT(glm::distance(actual, expected), 0.02f); }

}  // namespace

TEST(Clip, SpeaksTheWordsOfABody) {
    const ClipLibrary clips(R"({ "pose": { "seconds": 1, "poses": [
        { "leftArm": [90], "rightArm": [0, 90], "upLegs": [45], "legs": [45], "spine1": [90], "head": [0, 0, 90] }
    ]}})",
                            "test");
    const BodyPose pose = At(clips, "pose", 0.3f);
    ExpectNear(Along(pose, Bone::LeftArm), kForward);  // stretched forward
    ExpectNear(Along(pose, Bone::RightArm), kRight);   // out to its side
    ExpectNear(pose[Bone::Spine1] * kUp, kForward);    // bowed
    ExpectNear(pose[Bone::Head] * kForward, kRight);   // looks right
    // The knee bends back as far as the thigh is raised: the lower leg hangs down.
    ExpectNear(pose[Bone::LeftUpLeg] * Along(pose, Bone::LeftLeg), -kUp);
    ExpectNear(pose[Bone::RightUpLeg] * Along(pose, Bone::RightLeg), -kUp);
}

TEST(Clip, TheSecondHalfOfAWalkIsTheFirstInAMirror) {
    const ClipLibrary clips(R"({ "walk": { "seconds": 1, "loops": true, "mirrored": true, "poses": [
        { "at": 0, "leftUpLeg": [30], "rightUpLeg": [-20], "move": [0.1, 0, 0], "hips": [0, 5, 10] },
        { "at": 0.25, "leftArm": [40, 10] }
    ]}})",
                            "test");
    const BodyPose early = At(clips, "walk", 0.1f), late = At(clips, "walk", 0.6f);
    const Vec3 mirror{-1, 1, 1};
    ExpectNear(Along(early, Bone::LeftUpLeg), Along(late, Bone::RightUpLeg) * mirror);
    ExpectNear(Along(early, Bone::LeftArm), Along(late, Bone::RightArm) * mirror);
    ExpectNear(early[Bone::Hips] * kForward, late[Bone::Hips] * kForward * mirror);
    ExpectNear(early.hips, late.hips * mirror);
    // A loop closes without a jump.
    ExpectNear(Along(At(clips, "walk", 0), Bone::LeftUpLeg), Along(At(clips, "walk", 1), Bone::LeftUpLeg));
}

TEST(Clip, HoldsWhatItDoesNotNameAsItsBaseDoes) {
    const ClipLibrary clips(R"({
        "ready": { "seconds": 1, "base": "stand", "poses": [{ "arms": [90] }] },
        "stand": { "seconds": 1, "poses": [{ "spine1": [90] }] },
        "kick": { "seconds": 1, "base": "ready", "poses": [{ "leftUpLeg": [90] }] }
    })",
                            "test");
    const BodyPose kick = At(clips, "kick", 0.5f);
    ExpectNear(Along(kick, Bone::LeftUpLeg), kForward);
    ExpectNear(Along(kick, Bone::LeftArm), kForward);
    ExpectNear(kick[Bone::Spine1] * kUp, kForward);
}

TEST(Clip, BrokenDataNamesFilePlaceAndWhatWasExpected) {
    const auto message = [](const std::string& text) {
        try {
            const ClipLibrary clips(text, "moves.json");
        } catch (const DataError& error) {
            return std::string(error.what());
        }
        return std::string();
    };
    const struct {
        std::string text;
        std::string part;
    } cases[] = {
        {"{", "moves.json: line 1"},
        {"[]", "moves.json: the whole file: expected an object"},
        {R"({"a": {"poses": [{}]}})", "a.seconds: expected a number"},
        {R"({"a": {"seconds": 0, "poses": [{}]}})", "a.seconds: expected a length above 0"},
        {R"({"a": {"seconds": 1, "mirored": true}})", "a.mirored: expected one of the words"},
        {R"({"a": {"seconds": 1, "loops": "yes", "poses": [{}]}})", "moves.json: a: "},
        {R"({"a": {"seconds": 1, "ground": "sea", "poses": [{}]}})", "a.ground: expected feet, body or none"},
        {R"({"a": {"seconds": 1}})", "a.poses: expected a list of poses"},
        {R"({"a": {"seconds": 1, "poses": [{}, {"tail": [1]}]}})",
         "a.poses[1].tail: expected the name of a bone"},
        {R"({"a": {"seconds": 1, "poses": [{"head": "up"}]}})",
         "a.poses[0].head: expected up to three numbers"},
        {R"({"a": {"seconds": 1, "poses": [{"at": 2}]}})", "a.poses[0].at: expected a moment from 0 to 1"},
        {R"({"a": {"seconds": 1, "base": "b", "poses": [{}]}})", "a.base: expected the name of another clip"},
        {R"({"a": {"seconds": 1, "base": "a", "poses": [{}]}})", "a.base: expected the name of another clip"},
        {R"({"a": {"seconds": 1, "events": {"Step": [3]}, "poses": [{}]}})",
         "a.events.Step: expected a list"},
    };
    for (const auto& [text, part] : cases)
        EXPECT_NE(message(text).find(part), std::string::npos) << message(text);
    EXPECT_THROW(ClipLibrary("/nowhere"), DataError);

    try {
        ReadClips({{"moves.json", R"({"a": {"seconds": 1, "base": "b", "poses": [{}]}})"},
                   {"base.json", R"({"b": {"seconds": 1, "poses": [{"tail": [1]}]}})"}});
        FAIL();
    } catch (const DataError& error) {
        EXPECT_TRUE(std::string(error.what()).starts_with("base.json: b.poses[0].tail")) << error.what();
    }
}

#pragma once
#include <string>
#include <vector>

namespace engine {

class Clip;

struct ClipFile {
    std::string name;  // for errors
    std::string text;
};

// Reads all clips of JSON files. They are written as key poses, in words for the parts of a body:
//
//     "walk": {
//         "seconds": 0.8, "loops": true,
//         "mirrored": true,              // the second half is the first one with the sides exchanged
//         "base": "stand",               // a clip whose first moment holds what these poses do not name
//         "ground": "feet",              // the hips rise or sink until this part of the body touches
//                                        // the ground: "feet" if left out, else "body" or "none"
//         "stride": 2.5,                 // hip heights that its steps carry the body on in one pass
//         "events": { "Step": [0, 0.5] },
//         "poses": [
//             { "at": 0, "move": [0, -0.03, 0], "leftUpLeg": [30], "rightUpLeg": [-25], "arms": [0, 8] },
//             ...
//
// Times are fractions of the clip, angles are degrees relative to the body at rest:
//     shoulders, arms, hands,
//     upper legs                  [forward, out, twist inward]
//     forearms, lower legs, feet  the first is how far elbow and knee bend and the toes point down
//     hips, spine, neck, head     [bow, lean right, turn right]
//     "move"                      the hips' offset [right, up, forward], in hip heights, on top of "ground"
//     "root"                      how far the whole character has turned right
// A plural ("arms", "feet") means both sides. Each angle runs smoothly through the poses that name it.
std::vector<Clip> ReadClips(const std::vector<ClipFile>& files);

}  // namespace engine

#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/animation/body_pose.h"

namespace engine {

// A moment in a clip that raises an event, such as a foot that touches the ground.
struct ClipEvent {
    std::string name;
    float at = 0;  // fraction of the clip, 0 to 1
};

// A movement of a body over time.
class Clip {
public:
    const std::string& Name() const { return name_; }
    float Seconds() const { return seconds_; }
    bool Loops() const { return loops_; }
    // How far its steps carry the body in one pass, in hip heights; 0 for a clip that stays in its place.
    float Stride() const { return stride_; }
    const std::vector<ClipEvent>& Events() const { return events_; }
    // How far the clip has turned the whole character to the right since its start, in degrees.
    float RootTurn(float at) const;
    bool TurnsRoot() const { return !rootTurns_.empty(); }

    // `at`: fraction of the clip, 0 to 1.
    void Sample(float at, BodyPose& pose) const;

private:
    friend class ClipReader;
    std::string name_;
    float seconds_ = 1;
    bool loops_ = false;
    float stride_ = 0;
    std::vector<ClipEvent> events_;
    std::vector<BodyPose> frames_;  // evenly spread from the clip's start to its end
    std::vector<float> rootTurns_;  // at the same moments; empty when it does not turn the character
};

// All clips of a folder, known by name. They live as long as the library does.
class ClipLibrary {
public:
    // Reads every .json file of the folder. Raises a DataError that names file and place.
    explicit ClipLibrary(const std::string& folder);
    // The clips of one JSON text; errors call it by this name.
    ClipLibrary(const std::string& text, const std::string& name);
    ClipLibrary(const ClipLibrary&) = delete;
    ClipLibrary& operator=(const ClipLibrary&) = delete;

    // Raises an error for a name it does not know.
    const Clip& operator[](std::string_view name) const;
    bool Has(std::string_view name) const { return clips_.contains(name); }
    const std::map<std::string, Clip, std::less<>>& All() const { return clips_; }

private:
    std::map<std::string, Clip, std::less<>> clips_;
};

}  // namespace engine

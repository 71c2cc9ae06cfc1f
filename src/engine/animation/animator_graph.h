#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/bones.h"

namespace engine {

class AnimatorGraph;
class Clip;
class ClipLibrary;

// A name in an animator, hashed once: make constants of them.
class AnimatorName {
public:
    constexpr AnimatorName(const char* text) : AnimatorName(std::string_view(text)) {}
    constexpr AnimatorName(std::string_view text) : text_(text) {
        for (const char letter : text) hash_ = (hash_ ^ static_cast<uint8_t>(letter)) * 16777619u;
    }
    AnimatorName(const std::string& text) : AnimatorName(std::string_view(text)) {}
    constexpr std::string_view Text() const { return text_; }
    constexpr uint32_t Hash() const { return hash_; }

private:
    std::string_view text_;
    uint32_t hash_ = 2166136261u;
};

enum class ParameterKind : uint8_t { Float, Int, Bool, Trigger };

struct AnimatorParameter {
    std::string name;
    uint32_t hash;
    ParameterKind kind;
    float value;  // at the start; ints, bools and triggers are kept as whole numbers
};

// A clip, and the value of a state's float parameter at which it plays. Between two points both clips play,
// in step with each other.
struct BlendPoint {
    float at;
    std::string_view clip;
};

// One thing a character can be doing.
class AnimatorState {
public:
    const std::string& Name() const { return name_; }

    // Speed of playing, times the animator's own.
    AnimatorState& Speed(float speed) { return speed_ = speed, *this; }
    AnimatorState& SpeedFrom(AnimatorName floatParameter);
    // Steps as fast as the ground passes below the character: the parameter is that speed in hip heights a
    // second, or below 0 if it isn't known. Changes only clips with a stride.
    AnimatorState& GroundFrom(AnimatorName floatParameter);
    // Starts this far into the clip, 0 to 1; keeps a crowd out of step.
    AnimatorState& OffsetFrom(AnimatorName floatParameter);

private:
    friend class Animator;
    friend class AnimatorGraph;
    friend class AnimatorLayer;
    struct Point {
        float at;
        const Clip* clip;
    };
    AnimatorGraph* graph_ = nullptr;
    std::string name_;
    uint32_t hash_ = 0;
    enum class Use : uint8_t { First, Blend, Choice };  // which of the clips it plays
    std::vector<Point> points_;                         // none: the layer lets the ones below it show
    Use use_ = Use::First;
    int parameter_ = -1;  // the parameter that blends the clips, or chooses one when the state begins
    float speed_ = 1;
    int speedParameter_ = -1;
    int groundParameter_ = -1;
    int offsetParameter_ = -1;
};

// The way from one state to another, taken as soon as all its conditions hold.
class AnimatorTransition {
public:
    AnimatorTransition& On(AnimatorName trigger);  // used up by the transition
    AnimatorTransition& If(AnimatorName boolParameter);
    AnimatorTransition& IfNot(AnimatorName boolParameter);
    AnimatorTransition& Above(AnimatorName parameter, float value);
    AnimatorTransition& Below(AnimatorName parameter, float value);
    // Not before this fraction of the state has played; 1 is its end.
    AnimatorTransition& After(float part) { return after_ = part, *this; }
    // Seconds for which the new pose fades in.
    AnimatorTransition& Over(float seconds) { return seconds_ = seconds, *this; }
    // If the state that it leads to plays already, begins it anew.
    AnimatorTransition& Restarting() { return restarts_ = true, *this; }

private:
    friend class Animator;
    friend class AnimatorLayer;
    struct Condition {
        enum class Test : uint8_t { Trigger, Above, Below } test;
        int parameter;
        float value;
    };
    AnimatorTransition& Add(Condition::Test test, int parameter, float value);
    AnimatorGraph* graph_ = nullptr;
    int from_ = -1;  // -1: from every state
    int to_ = 0;
    std::vector<Condition> conditions_;
    float after_ = -1;
    float seconds_ = 0.15f;
    bool restarts_ = false;
};

// States of which one plays at a time, on some of the bones. The first state added is the first to play.
class AnimatorLayer {
public:
    AnimatorState& AddState(std::string name, std::string_view clip);
    // Blends the clips by a float parameter.
    AnimatorState& AddBlend(std::string name, AnimatorName floatParameter, std::vector<BlendPoint> points);
    // Plays the clip whose place in the list the int parameter names when the state begins.
    AnimatorState& AddChoice(std::string name, AnimatorName intParameter,
                             std::vector<std::string_view> clips);
    // Plays nothing: the layers below show.
    AnimatorState& AddRest(std::string name);

    // The transitions are tried in the order of adding.
    AnimatorTransition& Add(std::string_view from, std::string_view to);
    AnimatorTransition& AddFromAny(std::string_view to);

private:
    friend class Animator;
    friend class AnimatorGraph;
    AnimatorState& NewState(std::string name);
    int StateIndex(AnimatorName name) const;  // -1 when there is none
    AnimatorGraph* graph_ = nullptr;
    std::string name_;
    BoneMask mask_;
    std::vector<std::unique_ptr<AnimatorState>> states_;
    std::vector<std::unique_ptr<AnimatorTransition>> transitions_;
};

// What a kind of character can do and what leads from one thing to the next. Built once, shared by all of the
// kind; a wrong name in it raises an error while it is built.
class AnimatorGraph {
public:
    explicit AnimatorGraph(const ClipLibrary& clips) : clips_(&clips) {}
    AnimatorGraph(const AnimatorGraph&) = delete;
    AnimatorGraph& operator=(const AnimatorGraph&) = delete;

    void AddFloat(std::string name, float value = 0) {
        AddParameter(std::move(name), ParameterKind::Float, value);
    }
    void AddInt(std::string name) { AddParameter(std::move(name), ParameterKind::Int, 0); }
    void AddBool(std::string name) { AddParameter(std::move(name), ParameterKind::Bool, 0); }
    void AddTrigger(std::string name) { AddParameter(std::move(name), ParameterKind::Trigger, 0); }

    // A later layer covers the ones before it on the bones of its mask.
    AnimatorLayer& AddLayer(std::string name, BoneMask mask = kAllBones);

    // -1 when there is none.
    int FindParameter(AnimatorName name) const;
    const std::vector<AnimatorParameter>& Parameters() const { return parameters_; }
    // True the first time it is called with this name, so that an unknown name is reported only once.
    bool IsNews(AnimatorName unknownName) const;

private:
    friend class Animator;
    friend class AnimatorLayer;
    friend class AnimatorState;
    friend class AnimatorTransition;
    void AddParameter(std::string name, ParameterKind kind, float value);
    int Parameter(AnimatorName name, std::initializer_list<ParameterKind> kinds) const;

    const ClipLibrary* clips_;
    std::vector<AnimatorParameter> parameters_;
    std::vector<std::unique_ptr<AnimatorLayer>> layers_;
    mutable std::vector<uint32_t> reported_;  // unknown names
};

}  // namespace engine

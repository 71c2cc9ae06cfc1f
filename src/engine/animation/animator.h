#pragma once
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/animation/animator_graph.h"
#include "engine/animation/body_pose.h"
#include "engine/core/event.h"
#include "engine/scene/component.h"

namespace engine {

class Skeleton;

// Moves the bones of the character it sits on, as its graph and the parameters say. While it is disabled the
// bones are free, for a ragdoll for instance; when it is enabled again the body comes back from wherever
// they are.
//
// A parameter that the graph does not know is reported once and otherwise ignored.
class Animator final : public Component {
public:
    std::shared_ptr<const AnimatorGraph> graph;  // set before the component is created; later, call Rebind
    // How fast clips play. Steps keep up with the ground whatever this is, but 0 stops them, too.
    float speed = 1;
    bool turnsRoot = false;       // clips that turn the character turn its object
    float returnSeconds = 0.35f;  // time to blend back from the bones' pose after it was disabled

    // --- parameters
    void SetFloat(AnimatorName name, float value) { Set(name, ParameterKind::Float, value); }
    void SetInt(AnimatorName name, int value) { Set(name, ParameterKind::Int, static_cast<float>(value)); }
    void SetBool(AnimatorName name, bool value) { Set(name, ParameterKind::Bool, value); }
    // Stays set until a transition takes it.
    void SetTrigger(AnimatorName name) { Set(name, ParameterKind::Trigger, 1); }
    void ResetTrigger(AnimatorName name) { Set(name, ParameterKind::Trigger, 0); }
    float GetFloat(AnimatorName name) const { return Get(name, ParameterKind::Float); }
    int GetInt(AnimatorName name) const { return static_cast<int>(Get(name, ParameterKind::Int)); }
    bool GetBool(AnimatorName name) const { return Get(name, ParameterKind::Bool) != 0; }

    // --- states
    // Goes to a state at once, whatever the transitions say.
    void Play(AnimatorName state, int layer = 0, float fadeSeconds = 0);
    bool IsInState(AnimatorName state, int layer = 0) const;
    // How often the state has played through since it began: 0.5 is the middle of the first time.
    float NormalizedTime(int layer = 0) const;
    void SetNormalizedTime(float time, int layer = 0);  // goes on from there; only the fraction counts
    // Raised when a clip passes the moment of this name.
    Event<>& On(std::string_view clipEvent);

    // Takes the skeleton that is below this object now, with all parameters and states as at the start.
    void Rebind();
    Skeleton* BoundSkeleton() const { return skeleton_.Get(); }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class AnimationSystem;

    // A change of state fades from the pose that the layer shows at that moment, so that any state can be
    // left at any time.
    struct PlayingLayer {
        int state = 0;
        int choice = 0;              // index of the clip, if the state plays one of several
        std::optional<float> blend;  // where between its clips a state is; follows the parameter
        int passes = 0;              // how often the state has played through since it began
        float time = 0;              // of the running pass, 0 to 1
        float fadeTime = 0;
        float fadeSeconds = 0;
        float faded = 0;  // 0 to 1: how much of the way to the state's own pose is done
        float fromWeight = 0;
        float weight = 0;  // how far it covers the layers below, 0 to 1
        BodyPose pose;     // the pose that the layer shows now
    };
    struct Listener {
        std::string name;
        Event<> event;
    };

    struct Mix;

    void Set(AnimatorName name, ParameterKind kind, float value);
    float Get(AnimatorName name, ParameterKind kind) const;
    int Find(AnimatorName name, ParameterKind kind) const;

    void Update(float delta);
    void TakeTransitions();
    void Begin(int layer, int state, float fadeSeconds);
    void FollowBlend(int layer, float delta);
    float PassesIn(float delta, const AnimatorState& state, const Mix& mix) const;
    void Advance(int layer, float delta);
    void ShowLayer(int layer, float delta);
    void Pass(const std::string& clipEvent);
    Mix MixOf(int layer) const;

    std::shared_ptr<const AnimatorGraph> bound_;  // the graph that values_ and layers_ belong to
    std::vector<float> values_;                   // of the graph's parameters
    std::vector<PlayingLayer> layers_;
    std::vector<std::unique_ptr<Listener>> listeners_;
    std::vector<Listener*> passed_;  // listeners whose clip event came in this tick
    std::vector<bool> used_;         // triggers that a transition of this tick took
    Ref<Skeleton> skeleton_;
    float rootTurn_ = 0;  // of this tick, in degrees
    bool wasDisabled_ = false;
    float returnTime_ = 0;
    BodyPose returnFrom_;
    int32_t place_ = -1;  // in the system's list
};

}  // namespace engine

#include "engine/animation/animator.h"

#include "engine/animation/animation_system.h"
#include "engine/animation/clip.h"
#include "engine/animation/skeleton.h"
#include "engine/core/log.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

constexpr float kMostPasses = 16;       // through a clip in one tick
constexpr float kBlendSeconds = 0.15f;  // shortest time to blend from the first clip to the last
constexpr float kSlowestSteps = 0.4f, kQuickestSteps = 1.7f;  // pace of steps, times the clip's own

float Smooth(float part) { return part * part * (3 - 2 * part); }

const char* KindName(ParameterKind kind) {
    switch (kind) {
        case ParameterKind::Float:
            return "float";
        case ParameterKind::Int:
            return "int";
        case ParameterKind::Bool:
            return "bool";
        case ParameterKind::Trigger:
            return "trigger";
    }
    return "";
}

}  // namespace

// --- life

void Animator::OnCreated() {
    if (!bound_) {
        Rebind();
    } else {  // a template has set parameters already
        skeleton_ = Object().GetComponentInChildren<Skeleton>(true);
    }
}

void Animator::OnEnabled() {
    World::Current().System<AnimationSystem>().animators_.Add(*this);
    if (wasDisabled_ && skeleton_) {
        returnFrom_ = skeleton_->CurrentPose();
        returnTime_ = 0;
    }
}

void Animator::OnDisabled() {
    World::Current().System<AnimationSystem>().animators_.Remove(*this);
    wasDisabled_ = true;
}

void Animator::Rebind() {
    skeleton_ = HasObject() ? Object().GetComponentInChildren<Skeleton>(true) : nullptr;
    returnTime_ = returnSeconds;
    values_.clear();
    layers_.clear();
    bound_ = graph;
    if (!bound_) return;
    for (const AnimatorParameter& parameter : bound_->parameters_) values_.push_back(parameter.value);
    used_.assign(values_.size(), false);
    layers_.resize(bound_->layers_.size());
    for (size_t i = 0; i < layers_.size(); ++i) {
        layers_[i].pose = BodyPose::Rest();
        if (!bound_->layers_[i]->states_.empty()) Begin(static_cast<int>(i), 0, 0);
    }
}

// --- parameters

int Animator::Find(AnimatorName name, ParameterKind kind) const {
    if (!bound_) return -1;
    const int index = bound_->FindParameter(name);
    if (index >= 0 && bound_->parameters_[index].kind == kind) return index;
    if (bound_->IsNews(name))
        Log::Warning("the animator of '" + (HasObject() ? Object().Name() : "") + "' has no " +
                     KindName(kind) + " '" + std::string(name.Text()) + "'");
    return -1;
}

void Animator::Set(AnimatorName name, ParameterKind kind, float value) {
    if (graph && !bound_) Rebind();
    const int index = Find(name, kind);
    if (index >= 0 && std::isfinite(value)) values_[index] = value;
}

float Animator::Get(AnimatorName name, ParameterKind kind) const {
    const int index = Find(name, kind);
    return index >= 0 ? values_[index] : 0;
}

// --- states

void Animator::Play(AnimatorName state, int layer, float fadeSeconds) {
    if (graph && !bound_) Rebind();
    if (!bound_ || layer < 0 || layer >= static_cast<int>(layers_.size()))
        throw OutOfRangeError("layer " + std::to_string(layer));
    const int index = bound_->layers_[layer]->StateIndex(state);
    if (index >= 0) {
        Begin(layer, index, fadeSeconds);
    } else if (bound_->IsNews(state)) {
        Log::Warning("the animator of '" + Object().Name() + "' has no state '" + std::string(state.Text()) +
                     "'");
    }
}

bool Animator::IsInState(AnimatorName state, int layer) const {
    return layer >= 0 && layer < static_cast<int>(layers_.size()) &&
           bound_->layers_[layer]->StateIndex(state) == layers_[layer].state;
}

float Animator::NormalizedTime(int layer) const {
    if (layer < 0 || layer >= static_cast<int>(layers_.size())) return 0;
    return static_cast<float>(layers_[layer].passes) + layers_[layer].time;
}

void Animator::SetNormalizedTime(float time, int layer) {
    if (graph && !bound_) Rebind();
    if (layer < 0 || layer >= static_cast<int>(layers_.size())) return;
    layers_[layer].time = time - std::floor(time);
}

Event<>& Animator::On(std::string_view clipEvent) {
    for (const auto& listener : listeners_)
        if (listener->name == clipEvent) return listener->event;
    listeners_.push_back(std::make_unique<Listener>());
    listeners_.back()->name = clipEvent;
    return listeners_.back()->event;
}

void Animator::Begin(int layerIndex, int stateIndex, float fadeSeconds) {
    PlayingLayer& layer = layers_[layerIndex];
    const auto& states = bound_->layers_[layerIndex]->states_;
    const AnimatorState& state = *states[stateIndex];
    // From one gait to the next the clip's time goes on, so that the feet stay in step.
    const bool walksOn = state.groundParameter_ >= 0 && states[layer.state]->groundParameter_ >= 0;
    layer.fromWeight = layer.weight;
    layer.fadeTime = layer.faded = 0;
    layer.fadeSeconds = fadeSeconds;
    layer.state = stateIndex;
    layer.blend.reset();
    layer.passes = 0;
    if (!walksOn) layer.time = state.offsetParameter_ < 0 ? 0 : Clamp01(values_[state.offsetParameter_]);
    if (state.use_ == AnimatorState::Use::Choice)
        layer.choice = std::clamp(static_cast<int>(values_[state.parameter_]), 0,
                                  static_cast<int>(state.points_.size()) - 1);
}

void Animator::TakeTransitions() {
    for (size_t i = 0; i < layers_.size(); ++i) {
        const PlayingLayer& layer = layers_[i];
        for (const auto& transition : bound_->layers_[i]->transitions_) {
            if (transition->from_ >= 0 && transition->from_ != layer.state) continue;
            if (static_cast<float>(layer.passes) + layer.time < transition->after_) continue;
            using Test = AnimatorTransition::Condition::Test;
            bool holds = true, triggered = false;
            for (const auto& [test, parameter, limit] : transition->conditions_) {
                holds &= test == Test::Below ? values_[parameter] < limit : values_[parameter] > limit;
                triggered |= test == Test::Trigger;
            }
            if (!holds) continue;
            const bool runsAlready = transition->to_ == layer.state && !transition->restarts_;
            if (runsAlready && !triggered) continue;
            // A trigger for the state that plays already is used up as well, or it would fire later.
            for (const auto& condition : transition->conditions_)
                if (condition.test == Test::Trigger) used_[condition.parameter] = true;
            if (!runsAlready) Begin(static_cast<int>(i), transition->to_, transition->seconds_);
            break;
        }
    }
    // Triggers are reset only now, so that one trigger can move several layers.
    for (size_t i = 0; i < used_.size(); ++i) {
        if (!used_[i]) continue;
        used_[i] = false;
        values_[i] = 0;
    }
}

// --- playing

// What a state plays now: one clip, two while it blends, or none in a rest state. `part` is the weight of the
// second.
struct Animator::Mix {
    const Clip* first = nullptr;
    const Clip* second = nullptr;
    float part = 0;

    // The length of a pass. A clip that stands still doesn't slow down the steps of the other clip.
    float Seconds() const {
        if (second && first->Stride() == 0 && second->Stride() > 0) return second->Seconds();
        return second ? Lerp(first->Seconds(), second->Seconds(), part) : first->Seconds();
    }
    float Stride() const { return second ? Lerp(first->Stride(), second->Stride(), part) : first->Stride(); }
    const Clip& Main() const { return part > 0.5f ? *second : *first; }
    void Sample(float at, BodyPose& pose) const {
        first->Sample(at, pose);
        if (!second) return;
        BodyPose other;
        second->Sample(at, other);
        pose.Blend(other, part);
    }
};

Animator::Mix Animator::MixOf(int layerIndex) const {
    const PlayingLayer& layer = layers_[layerIndex];
    const AnimatorState& state = *bound_->layers_[layerIndex]->states_[layer.state];
    const auto& points = state.points_;
    if (points.empty()) return {};
    if (state.use_ == AnimatorState::Use::Choice) return {points[layer.choice].clip};
    if (state.use_ == AnimatorState::Use::First || points.size() == 1) return {points[0].clip};
    const float value = layer.blend.value_or(points.front().at);
    size_t next = 1;
    while (next + 1 < points.size() && points[next].at < value) ++next;
    const float part = InverseLerp(points[next - 1].at, points[next].at, value);
    if (part <= 0) return {points[next - 1].clip};
    if (part >= 1) return {points[next].clip};
    return {points[next - 1].clip, points[next].clip, part};
}

// The blend follows its parameter with some delay, so that the legs don't jump when a character starts or
// stops at once.
void Animator::FollowBlend(int layerIndex, float delta) {
    PlayingLayer& layer = layers_[layerIndex];
    const AnimatorState& state = *bound_->layers_[layerIndex]->states_[layer.state];
    if (state.use_ != AnimatorState::Use::Blend) return;
    const float first = state.points_.front().at, last = state.points_.back().at;
    const float wanted = std::clamp(values_[state.parameter_], first, last);
    layer.blend = MoveTowards(layer.blend.value_or(wanted), wanted, (last - first) * delta / kBlendSeconds);
}

float Animator::PassesIn(float delta, const AnimatorState& state, const Mix& mix) const {
    const float ground = state.groundParameter_ < 0 ? -1 : values_[state.groundParameter_];
    if (ground >= 0 && mix.Stride() > 0 && speed > 0) {  // steps fit the ground whatever `speed` is
        const float steps = ground * mix.Seconds() / mix.Stride();
        return std::clamp(steps, kSlowestSteps, kQuickestSteps) * delta / speed / mix.Seconds();
    }
    const float played = state.speed_ * (state.speedParameter_ < 0 ? 1 : values_[state.speedParameter_]);
    return delta * std::max(0.0f, played) / mix.Seconds();
}

void Animator::Advance(int layerIndex, float delta) {
    PlayingLayer& layer = layers_[layerIndex];
    const AnimatorState& state = *bound_->layers_[layerIndex]->states_[layer.state];
    const Mix mix = MixOf(layerIndex);
    if (!mix.first) return;
    float left = std::min(PassesIn(delta, state, mix), kMostPasses);
    const Clip& clip = mix.Main();
    const bool turns = layerIndex == 0 && clip.TurnsRoot();
    while (left > 0 && layer.time < 1) {
        const float from = layer.time;
        const float to = std::min(1.0f, from + left);
        left -= to - from;
        for (const ClipEvent& event : clip.Events())
            if (event.at >= from && (event.at < to || (to == 1 && !clip.Loops()))) Pass(event.name);
        if (turns) rootTurn_ += clip.RootTurn(to) - clip.RootTurn(from);
        layer.time = to;
        if (to < 1 || !clip.Loops()) break;
        layer.time = 0;
        ++layer.passes;
    }
}

void Animator::Pass(const std::string& clipEvent) {
    for (const auto& listener : listeners_)
        if (listener->name == clipEvent) passed_.push_back(listener.get());
}

void Animator::ShowLayer(int layerIndex, float delta) {
    PlayingLayer& layer = layers_[layerIndex];
    const Mix mix = MixOf(layerIndex);
    layer.fadeTime += delta;
    const float fade = layer.fadeTime >= layer.fadeSeconds ? 1 : Smooth(layer.fadeTime / layer.fadeSeconds);
    layer.weight = layer.fromWeight + ((mix.first ? 1.0f : 0.0f) - layer.fromWeight) * fade;
    if (!mix.first) return;

    if (fade >= 1 || layer.fromWeight <= 0) {
        mix.Sample(layer.time, layer.pose);
    } else {  // blends on from the last tick's pose, so an arm with half a turn to go keeps its direction
        BodyPose to;
        mix.Sample(layer.time, to);
        layer.pose.Blend(to, (fade - layer.faded) / (1 - layer.faded));
    }
    layer.faded = fade;
}

void Animator::Update(float delta) {
    delta *= std::max(0.0f, speed);
    TakeTransitions();
    rootTurn_ = 0;
    for (int i = 0; i < static_cast<int>(layers_.size()); ++i) {
        FollowBlend(i, delta);
        Advance(i, delta);
        ShowLayer(i, delta);
    }
    if (turnsRoot && rootTurn_ != 0) Object().SetLocalRotation(Object().LocalRotation() * Yaw(rootTurn_));
    if (Skeleton* skeleton = skeleton_.Get(); skeleton && !layers_.empty()) {
        BodyPose pose = layers_[0].pose;
        for (size_t i = 1; i < layers_.size(); ++i)
            if (layers_[i].weight > 0)
                pose.Blend(layers_[i].pose, layers_[i].weight, bound_->layers_[i]->mask_);
        if (returnTime_ < returnSeconds) {
            returnTime_ += delta;
            const BodyPose animated = pose;
            pose = returnFrom_;
            pose.Blend(animated, Smooth(Clamp01(returnTime_ / returnSeconds)));
        }
        skeleton->Take(pose);
    }
    // Last, as a handler may do anything to this animator.
    for (size_t i = 0; i < passed_.size(); ++i) passed_[i]->event.Raise();
    passed_.clear();
}

}  // namespace engine

#include "engine/animation/animator_graph.h"

#include "engine/animation/clip.h"
#include "engine/core/error.h"

namespace engine {

// --- states

AnimatorState& AnimatorState::SpeedFrom(AnimatorName floatParameter) {
    speedParameter_ = graph_->Parameter(floatParameter, {ParameterKind::Float});
    return *this;
}

AnimatorState& AnimatorState::GroundFrom(AnimatorName floatParameter) {
    groundParameter_ = graph_->Parameter(floatParameter, {ParameterKind::Float});
    return *this;
}

AnimatorState& AnimatorState::OffsetFrom(AnimatorName floatParameter) {
    offsetParameter_ = graph_->Parameter(floatParameter, {ParameterKind::Float});
    return *this;
}

// --- transitions

AnimatorTransition& AnimatorTransition::Add(Condition::Test test, int parameter, float value) {
    conditions_.push_back({test, parameter, value});
    return *this;
}

AnimatorTransition& AnimatorTransition::On(AnimatorName trigger) {
    return Add(Condition::Test::Trigger, graph_->Parameter(trigger, {ParameterKind::Trigger}), 0.5f);
}

AnimatorTransition& AnimatorTransition::If(AnimatorName boolParameter) {
    return Add(Condition::Test::Above, graph_->Parameter(boolParameter, {ParameterKind::Bool}), 0.5f);
}

AnimatorTransition& AnimatorTransition::IfNot(AnimatorName boolParameter) {
    return Add(Condition::Test::Below, graph_->Parameter(boolParameter, {ParameterKind::Bool}), 0.5f);
}

AnimatorTransition& AnimatorTransition::Above(AnimatorName parameter, float value) {
    const int index = graph_->Parameter(parameter, {ParameterKind::Float, ParameterKind::Int});
    return Add(Condition::Test::Above, index, value);
}

AnimatorTransition& AnimatorTransition::Below(AnimatorName parameter, float value) {
    const int index = graph_->Parameter(parameter, {ParameterKind::Float, ParameterKind::Int});
    return Add(Condition::Test::Below, index, value);
}

// --- layers

AnimatorState& AnimatorLayer::NewState(std::string name) {
    for (const auto& state : states_)
        if (state->name_ == name) throw Error("layer '" + name_ + "' has a state '" + name + "' already");
    states_.push_back(std::make_unique<AnimatorState>());
    AnimatorState& state = *states_.back();
    state.graph_ = graph_;
    state.hash_ = AnimatorName(name).Hash();
    state.name_ = std::move(name);
    return state;
}

AnimatorState& AnimatorLayer::AddState(std::string name, std::string_view clip) {
    AnimatorState& state = NewState(std::move(name));
    state.points_.push_back({0, &(*graph_->clips_)[clip]});
    return state;
}

AnimatorState& AnimatorLayer::AddBlend(std::string name, AnimatorName floatParameter,
                                       std::vector<BlendPoint> points) {
    AnimatorState& state = NewState(std::move(name));
    state.use_ = AnimatorState::Use::Blend;
    state.parameter_ = graph_->Parameter(floatParameter, {ParameterKind::Float});
    for (const BlendPoint& point : points) {
        if (!state.points_.empty() && point.at <= state.points_.back().at)
            throw Error("the clips of '" + state.name_ + "' must stand in rising order");
        state.points_.push_back({point.at, &(*graph_->clips_)[point.clip]});
    }
    return state;
}

AnimatorState& AnimatorLayer::AddChoice(std::string name, AnimatorName intParameter,
                                        std::vector<std::string_view> clips) {
    AnimatorState& state = NewState(std::move(name));
    state.use_ = AnimatorState::Use::Choice;
    state.parameter_ = graph_->Parameter(intParameter, {ParameterKind::Int});
    for (const std::string_view clip : clips) state.points_.push_back({0, &(*graph_->clips_)[clip]});
    return state;
}

AnimatorState& AnimatorLayer::AddRest(std::string name) { return NewState(std::move(name)); }

int AnimatorLayer::StateIndex(AnimatorName name) const {
    for (size_t i = 0; i < states_.size(); ++i)
        if (states_[i]->hash_ == name.Hash()) return static_cast<int>(i);
    return -1;
}

AnimatorTransition& AnimatorLayer::Add(std::string_view from, std::string_view to) {
    AnimatorTransition& transition = AddFromAny(to);
    transition.from_ = StateIndex(from);
    if (transition.from_ < 0) throw Error("layer '" + name_ + "' has no state '" + std::string(from) + "'");
    return transition;
}

AnimatorTransition& AnimatorLayer::AddFromAny(std::string_view to) {
    const int target = StateIndex(to);
    if (target < 0) throw Error("layer '" + name_ + "' has no state '" + std::string(to) + "'");
    transitions_.push_back(std::make_unique<AnimatorTransition>());
    AnimatorTransition& transition = *transitions_.back();
    transition.graph_ = graph_;
    transition.to_ = target;
    return transition;
}

// --- the graph

void AnimatorGraph::AddParameter(std::string name, ParameterKind kind, float value) {
    if (FindParameter(name) >= 0) throw Error("there is an animator parameter '" + name + "' already");
    const uint32_t hash = AnimatorName(name).Hash();
    parameters_.push_back({std::move(name), hash, kind, value});
}

int AnimatorGraph::FindParameter(AnimatorName name) const {
    for (size_t i = 0; i < parameters_.size(); ++i)
        if (parameters_[i].hash == name.Hash()) return static_cast<int>(i);
    return -1;
}

bool AnimatorGraph::IsNews(AnimatorName unknownName) const {
    if (std::find(reported_.begin(), reported_.end(), unknownName.Hash()) != reported_.end()) return false;
    reported_.push_back(unknownName.Hash());
    return true;
}

int AnimatorGraph::Parameter(AnimatorName name, std::initializer_list<ParameterKind> kinds) const {
    const int index = FindParameter(name);
    if (index < 0) throw Error("there is no animator parameter '" + std::string(name.Text()) + "'");
    if (std::find(kinds.begin(), kinds.end(), parameters_[index].kind) == kinds.end())
        throw Error("animator parameter '" + std::string(name.Text()) + "' is of another kind");
    return index;
}

AnimatorLayer& AnimatorGraph::AddLayer(std::string name, BoneMask mask) {
    layers_.push_back(std::make_unique<AnimatorLayer>());
    AnimatorLayer& layer = *layers_.back();
    layer.graph_ = this;
    layer.name_ = std::move(name);
    layer.mask_ = mask;
    return layer;
}

}  // namespace engine

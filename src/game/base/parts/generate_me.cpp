#include "game/base/parts/generate_me.h"

#include "engine/scene/scene_object.h"

namespace game {
namespace {
void VisitBelow(SceneObject& root, const std::function<void(IGeneratableSlot&)>& visit) {
    for (ISlotOwner* owner : root.GetComponentsInChildren<ISlotOwner>(true)) owner->VisitSlots(visit);
}
}  // namespace

void GenerateMe::OnCreated() {
    if (!external_) RunThroughAll([this](IGeneratableSlot& slot) { CloneWhenNeeded(slot); });
}

void GenerateMe::RunThroughAll(const Visit& visit) {
    VisitBelow(Object(), visit);
    for (const Ref<GenerateMe>& other : externalConnections_)
        if (other) VisitBelow(other->Object(), visit);
}

void GenerateMe::CloneWhenNeeded(IGeneratableSlot& slot) {
    const std::shared_ptr<IGeneratable> asset = slot.GetRef();
    if (!asset || !asset->Name().starts_with("_")) return;
    // What it got before must not be copied once more.
    for (const auto& [original, clone] : clones_)
        if (clone == asset) return;
    std::shared_ptr<IGeneratable>& clone = clones_[asset.get()];
    if (!clone) {
        originals_.push_back(asset);
        clone = asset->GetClone(Object().Name());
    }
    slot.SetRef(clone);
}

void GenerateMe::AddAsExternalConnection(GenerateMe& other) {
    externalConnections_.push_back(&other);
    other.externalConnections_.push_back(this);
    other.external_ = true;
    VisitBelow(other.Object(), [this](IGeneratableSlot& slot) { CloneWhenNeeded(slot); });
    other.clones_ = clones_;
    other.originals_ = originals_;
}

std::shared_ptr<IGeneratable> GenerateMe::GetClone(const IGeneratable& asset) const {
    const auto found = clones_.find(&asset);
    return found == clones_.end() ? nullptr : found->second;
}

void GenerateMe::PropagateData(const IGeneratableSlot& slot) {
    RunThroughAll([&](IGeneratableSlot& other) {
        if (&other != &slot && other.UsesRef() && other.GetRef() == slot.GetRef()) other.SetData(slot);
    });
}

IGeneratableSlot* GenerateMe::FindTrend(const IGeneratableSlot& slot) {
    IGeneratableSlot* found = nullptr;
    RunThroughAll([&](IGeneratableSlot& other) {
        if (&other != &slot && other.UsesRef() && other.GetRef() == slot.GetRef()) found = &other;
    });
    return found;
}

}  // namespace game

#include "game/spare/parts/generate_me.h"

#include "engine/scene/scene_object.h"

namespace game {
namespace {
void VisitBelow(SceneObject& root, const SlotVisitor& visit) {
    for (ISlotOwner* owner : root.GetComponentsInChildren<ISlotOwner>(true)) owner->VisitSlots(visit);
}
}  // namespace

void GenerateMe::OnCreated() {
    if (!external_) RunThroughAll(CloningWhenNeeded());
}

void GenerateMe::RunThroughAll(const SlotVisitor& visit) {
    VisitBelow(Object(), visit);
    for (const Ref<GenerateMe>& other : externalConnections_)
        if (other) VisitBelow(other->Object(), visit);
}

SlotVisitor GenerateMe::CloningWhenNeeded() {
    SlotVisitor visitor;
    visitor.asset = [this](const IGeneratable& asset) { return CloneWhenNeeded(asset); };
    visitor.slot = [this](IGeneratableSlot& slot) {
        const IGeneratable* shared = slot.UsesRef() ? slot.GetRef() : nullptr;
        if (IGeneratable* clone = shared ? CloneWhenNeeded(*shared) : nullptr) slot.SetRef(clone);
    };
    return visitor;
}

IGeneratable* GenerateMe::CloneWhenNeeded(const IGeneratable& asset) {
    if (!asset.Name().starts_with("_")) return nullptr;
    for (const Copy& copy : copies_)
        if (copy.clone.get() == &asset) return nullptr;  // this is such a clone already
    if (IGeneratable* clone = GetClone(asset)) return clone;
    return copies_.emplace_back(&asset, asset.GetClone(Object().Name())).clone.get();
}

void GenerateMe::AddAsExternalConnection(GenerateMe& other) {
    externalConnections_.push_back(&other);
    other.externalConnections_.push_back(this);
    other.external_ = true;
    VisitBelow(other.Object(), CloningWhenNeeded());
    other.copies_ = copies_;
}

IGeneratable* GenerateMe::GetClone(const IGeneratable& asset) const {
    for (const Copy& copy : copies_)
        if (copy.original == &asset) return copy.clone.get();
    return nullptr;
}

void GenerateMe::PropagateData(const IGeneratableSlot& slot) {
    SlotVisitor visitor;
    visitor.slot = [&](IGeneratableSlot& other) {
        if (&other != &slot && other.UsesRef() && other.GetRef() == slot.GetRef()) other.SetData(slot);
    };
    RunThroughAll(visitor);
}

IGeneratableSlot* GenerateMe::FindTrend(const IGeneratableSlot& slot) {
    IGeneratableSlot* found = nullptr;
    SlotVisitor visitor;
    visitor.slot = [&](IGeneratableSlot& other) {
        if (&other != &slot && other.UsesRef() && other.GetRef() == slot.GetRef()) found = &other;
    };
    RunThroughAll(visitor);
    return found;
}

}  // namespace game

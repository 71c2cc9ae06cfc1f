#include "game/enemies/body/buffs.h"

#include <algorithm>

#include "engine/core/time.h"
#include "game/core/play/gameplay.h"
#include "game/enemies/body/damageable.h"

namespace game {

void Buff::Activate(BuffHost& owner) {
    owner_ = &owner;
    existTimer_ = 0;
    Apply();
}

void Buff::Step(float deltaTime) {
    Tick(deltaTime);
    existTimer_ += deltaTime;
}

void BuffHost::OnStarted() {
    Gameplay::EventFinished.Add<&BuffHost::Clear>(this);
    if (Damageable* body = GetComponent<Damageable>()) body->EventDamage.Add<&BuffHost::OnDamage>(this);
}

void BuffHost::AddBuff(const Buff& buff) {
    const int active = GetIndexOf(buff.id);
    if (active >= 0) {
        activeBuffs_[static_cast<size_t>(active)]->CombineBuff(buff);
        return;
    }
    activeBuffs_.push_back(buff.Clone());
    const std::shared_ptr<Buff> added = activeBuffs_.back();
    added->Activate(*this);
}

int BuffHost::GetIndexOf(const std::string& id) const {
    const auto found = std::ranges::find_if(activeBuffs_, [&](const auto& buff) { return buff->id == id; });
    return found == activeBuffs_.end() ? -1 : static_cast<int>(found - activeBuffs_.begin());
}

void BuffHost::Clear() {
    for (const std::shared_ptr<Buff>& buff : std::exchange(activeBuffs_, {})) buff->Deactivate();
}

void BuffHost::OnDamage(Component*, IHittable*, float, Vec3) {
    const std::vector<std::shared_ptr<Buff>> buffs = activeBuffs_;
    for (const std::shared_ptr<Buff>& buff : buffs)
        if (buff->endsWhenHurt && std::erase(activeBuffs_, buff)) buff->Deactivate();
}

void BuffHost::OnFrame() {
    if (activeBuffs_.empty()) return;
    // A buff's step may end or add other buffs.
    const std::vector<std::shared_ptr<Buff>> buffs = activeBuffs_;
    for (const std::shared_ptr<Buff>& buff : buffs) buff->Step(Time::Delta());
    for (auto buff = buffs.rbegin(); buff != buffs.rend(); ++buff)
        if ((*buff)->ShouldRemove() && std::erase(activeBuffs_, *buff)) (*buff)->Deactivate();
}

}  // namespace game

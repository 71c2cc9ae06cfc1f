#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

class BuffHost;
class IHittable;

// A timed effect on a unit. Whoever deals it out, such as a weapon, keeps one as a setting; the unit's
// BuffHost adds a copy.
class Buff : public Tracked {
public:
    std::string id;       // a unit has at most one active buff of each id
    float existTime = 1;  // seconds
    bool endsWhenHurt = false;

    virtual std::shared_ptr<Buff> Clone() const = 0;
    virtual void Apply() = 0;
    virtual void ReverseApply() = 0;
    virtual void Tick(float deltaTime) {}
    virtual bool ShouldRemove() const { return IsTimerEnded(); }
    // Called when a buff with the same id is added again.
    virtual void CombineBuff(const Buff& buff) { ResetTimer(); }
    virtual void SetDamage(float damage) {}  // for buffs that hurt the unit

    BuffHost& Owner() const { return *owner_; }
    bool IsTimerEnded() const { return existTime < existTimer_; }
    void ResetTimer() { existTimer_ = 0; }

    void Activate(BuffHost& owner);
    void Deactivate() { ReverseApply(); }
    void Step(float deltaTime);

private:
    Ref<BuffHost> owner_;
    float existTimer_ = 0;  // seconds since it was applied or renewed
};

// Carries the buffs of the unit it sits on. All of them end when play ends without a defeat.
class BuffHost : public Component {
public:
    void AddBuff(const Buff& buff);
    bool ContainsBuff(const std::string& id) const { return GetIndexOf(id) >= 0; }
    int GetIndexOf(const std::string& id) const;  // -1: not active
    void Clear();

    void OnStarted() override;
    void OnFrame() override;

private:
    void OnDamage(Component*, IHittable*, float, Vec3);

    std::vector<std::shared_ptr<Buff>> activeBuffs_;
};

class CharacterBuffHost final : public BuffHost {
public:
    void ClearBuffs() { Clear(); }
};

class EnemyBuffHost final : public BuffHost {
public:
    void ClearBuff() { Clear(); }
};

// Ids of buffs that other files ask for.
inline constexpr const char* kFreezeBuff = "buff_enemyfreeze";

}  // namespace game

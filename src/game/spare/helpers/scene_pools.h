#pragma once
#include <map>
#include <vector>

#include "game/base/singletons.h"

namespace game {

// A component that starts afresh when its object is used again.
class IPoolable {
public:
    virtual void OnSpawn() = 0;
    virtual void OnDespawn() = 0;

protected:
    ~IPoolable() = default;
};

enum class PoolKind { None = 0, Entities = 1, Decals = 2, Projectiles = 3, Audio = 4 };

// Sits on the root of what the scene's pools keep. Without a kind, or disabled, the object is made
// and destroyed like any other.
class CacheMe final : public Component {
public:
    PoolKind pool = PoolKind::None;
    const Template* prototype = nullptr;  // what it is a copy of
    Ref<SceneObject> owner;               // who asked for it; may be none

    bool IsPooled() const { return Enabled() && pool != PoolKind::None; }
    void Spawned();
    void Despawned();

    void OnCreated() override;

private:
    std::vector<IPoolable*> poolables_;  // its own, then those below
};

// Keeps whole objects for use again, by their template. They stand under "[GENERATED]", a node for each kind.
//
//     SceneObject& shell = SingletonPools::Create(kShell, &Object(), place);
//     SingletonPools::Delete(shell);
class SingletonPools final : public SingletonMono<SingletonPools> {
public:
    static SceneObject& Create(const Template& source, SceneObject* owner, const Pose& place);
    static SceneObject& Create(const Template& source, const Pose& place) {
        return Create(source, nullptr, place);
    }
    static void Preload(const Template& source, int amount);  // asleep; nothing for what is not pooled
    static void Delete(SceneObject& object);                  // back to sleep, or gone
    static SceneObject& CreateNew(const std::string& name);
    static SceneObject& GetPoolDefaultParent(PoolKind kind);

    // Whether those asleep lie apart, under "Pool_Projectiles" and so on; for a tidy look at a running scene.
    static inline bool parentTransfer = false;

private:
    using Asleep = std::map<const Template*, std::vector<Ref<CacheMe>>>;
    SceneObject& Make(const Template& source, SceneObject* owner, const Pose& place);

    Asleep asleep_;  // the last put to sleep at the end
};

}  // namespace game

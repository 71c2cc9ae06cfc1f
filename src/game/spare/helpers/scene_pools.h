#pragma once
#include <map>
#include <vector>

#include "game/base/singletons.h"

namespace game {

// A component that is told when its pooled object is put to use, and when the object goes back to the pool.
class IPoolable {
public:
    virtual void OnSpawn() = 0;
    virtual void OnDespawn() = 0;

protected:
    ~IPoolable() = default;
};

enum class PoolKind { None = 0, Entities = 1, Decals = 2, Projectiles = 3, Audio = 4 };

// Sits on the root of an object that the scene's pools keep. Without a kind, or disabled, the object is made
// and destroyed like any other.
class CacheMe final : public Component {
public:
    PoolKind pool = PoolKind::None;
    const Template* prototype = nullptr;  // the template that this object was made from
    Ref<SceneObject> owner;               // the object that asked for this one; may be null

    bool IsPooled() const { return Enabled() && pool != PoolKind::None; }
    void Spawned();
    void Despawned();

    void OnCreated() override;

private:
    std::vector<IPoolable*> poolables_;  // of this object, then of those below it
};

// Pools of whole objects, by template: an object that is no longer needed is kept and used again. They stand
// under "[GENERATED]", with a node for each kind.
//
//     SceneObject& shell = SingletonPools::Create(kShell, &Object(), place);
//     SingletonPools::Delete(shell);
class SingletonPools final : public SingletonMono<SingletonPools> {
public:
    static SceneObject& Create(const Template& source, SceneObject* owner, const Pose& place);
    static SceneObject& Create(const Template& source, const Pose& place) {
        return Create(source, nullptr, place);
    }
    static void Preload(const Template& source, int amount);  // fills the template's pool, if it has one
    static void Delete(SceneObject& object);                  // goes back to its pool, or is destroyed
    static SceneObject& CreateNew(const std::string& name);
    static SceneObject& GetPoolDefaultParent(PoolKind kind);

    // Whether unused objects get parents of their own, "Pool_Projectiles" and so on, which makes it easier to
    // inspect a running scene.
    static inline bool parentTransfer = false;

private:
    using Asleep = std::map<const Template*, std::vector<Ref<CacheMe>>>;
    SceneObject& Make(const Template& source, SceneObject* owner, const Pose& place);

    Asleep asleep_;  // unused objects, the latest at the end
};

}  // namespace game

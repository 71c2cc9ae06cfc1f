#include "game/spare/helpers/scene_pools.h"

#include "engine/core/enum_names.h"
#include "engine/scene/world.h"
#include "game/base/log.h"

namespace game {
namespace {
SceneObject& FindOrCreate(const std::string& name, SceneObject* parent) {
    if (parent) {
        SceneObject* found = parent->Find(name);
        return found ? *found : parent->AddChild(name);
    }
    Scene& scene = World::Current().ActiveScene();
    SceneObject* found = scene.Find(name);
    return found ? *found : scene.Create(name);
}

SceneObject& ParentOfSleepers(PoolKind kind) {
    return FindOrCreate("Pool_" + std::string(NameOf(kind)),
                        &SingletonPools::GetPoolDefaultParent(PoolKind::None));
}
}  // namespace

// --- what is pooled

void CacheMe::OnCreated() { poolables_ = Object().GetComponentsInChildren<IPoolable>(true); }
void CacheMe::Spawned() {
    DLog::Log("Spawned " + Object().Name(), DLog::Level::UltraVerbose, "POOL (FW)");
    for (IPoolable* part : poolables_) part->OnSpawn();
}
void CacheMe::Despawned() {
    DLog::Log("Despawned " + Object().Name(), DLog::Level::UltraVerbose, "POOL (FW)");
    for (IPoolable* part : poolables_) part->OnDespawn();
}

// --- the pools

SceneObject& SingletonPools::GetPoolDefaultParent(PoolKind kind) {
    SceneObject& root = FindOrCreate("[GENERATED]", nullptr);
    switch (kind) {
        case PoolKind::None:
            return root;
        case PoolKind::Entities:
            return FindOrCreate("Entities", &root);
        case PoolKind::Decals:
            return FindOrCreate("Decals", &root);
        case PoolKind::Projectiles:
            return FindOrCreate("Projectiles", &root);
        case PoolKind::Audio:
            return FindOrCreate("Sounds", &root);
    }
    throw OutOfRangeError("kind");
}

SceneObject& SingletonPools::CreateNew(const std::string& name) {
    return GetPoolDefaultParent(PoolKind::None).AddChild(name);
}

SceneObject& SingletonPools::Make(const Template& source, SceneObject* owner, const Pose& place) {
    SceneObject& made = Instantiate(source, &GetPoolDefaultParent(PoolKind::None), place);
    CacheMe* cache = made.GetComponent<CacheMe>();
    if (!cache) return made;
    cache->prototype = &source;
    cache->owner = owner;
    if (cache->pool != PoolKind::None) made.SetParent(&GetPoolDefaultParent(cache->pool));
    return made;
}

SceneObject& SingletonPools::Create(const Template& source, SceneObject* owner, const Pose& place) {
    std::vector<Ref<CacheMe>>& sleepers = instance->asleep_[&source];
    while (!sleepers.empty()) {
        const Ref<CacheMe> last = sleepers.back();
        sleepers.pop_back();
        if (!last) continue;
        last->owner = owner;
        last->Object().SetPose(place);
        if (parentTransfer) last->Object().SetParent(&GetPoolDefaultParent(last->pool));
        last->Object().SetActive(true);
        last->Spawned();
        return last->Object();
    }
    SceneObject& made = instance->Make(source, owner, place);
    if (CacheMe* cache = made.GetComponent<CacheMe>(); cache && cache->IsPooled()) cache->Spawned();
    return made;
}

void SingletonPools::Preload(const Template& source, int amount) {
    for (int i = 0; i < amount; ++i) {
        SceneObject& made = instance->Make(source, nullptr, {});
        const CacheMe* cache = made.GetComponent<CacheMe>();
        const bool pooled = cache && cache->IsPooled();
        Delete(made);
        if (!pooled) return;
    }
}

void SingletonPools::Delete(SceneObject& object) {
    CacheMe* cache = object.GetComponent<CacheMe>();
    if (!cache || !cache->IsPooled() || !cache->prototype) return Destroy(object);
    if (!object.ActiveSelf()) return;  // the object is in its pool already
    cache->Despawned();
    object.SetActive(false);
    if (parentTransfer) object.SetParent(&ParentOfSleepers(cache->pool));
    instance->asleep_[cache->prototype].push_back(cache);
}

}  // namespace game

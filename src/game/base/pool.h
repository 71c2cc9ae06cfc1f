#pragma once
#include <deque>
#include <functional>
#include <map>
#include <vector>

#include "engine/scene/world.h"
#include "game/base/game.h"

namespace game {

// Makes new objects for a pool.
template <typename T>
class IPoolFactory {
public:
    virtual ~IPoolFactory() = default;
    virtual T& Create() = 0;
};

// Makes plain objects, which live as long as the factory does.
template <typename T>
class ObjectFactory final : public IPoolFactory<T> {
public:
    T& Create() override { return made_.emplace_back(); }

private:
    std::deque<T> made_;
};

// Makes copies of a template that has a T on its root object, and names them Coin0, Coin1 and so on.
template <typename T>
class PrefabFactory final : public IPoolFactory<T> {
public:
    using Preparation = std::function<void(T&)>;

    // Without a parent, or when it is gone, the copies are roots of the level. The preparation is called with
    // each copy, once that is awake.
    explicit PrefabFactory(const Template& prefab, SceneObject* parent = nullptr,
                           Preparation customObjectPreparation = nullptr)
        : PrefabFactory(prefab, parent, prefab.name, std::move(customObjectPreparation)) {}
    PrefabFactory(const Template& prefab, SceneObject* parent, std::string instanceName,
                  Preparation customObjectPreparation = nullptr)
        : prefab_(&prefab),
          parent_(parent),
          instanceName_(std::move(instanceName)),
          preparation_(std::move(customObjectPreparation)) {}

    T& Create() override {
        T* made = nullptr;
        Instantiate(*prefab_, parent_.Get(), {}, [&](SceneObject& copy) {
            made = copy.GetComponent<T>();
            if (!made) throw Error("the template '" + prefab_->name + "' lacks what its pool is for");
            copy.SetName(instanceName_ + std::to_string(objectIndex_));
        });
        if (preparation_) preparation_(*made);
        ++objectIndex_;
        return *made;
    }

private:
    const Template* prefab_;
    Ref<SceneObject> parent_;
    std::string instanceName_;
    Preparation preparation_;
    int objectIndex_ = 0;
};

// Keeps components or plain objects for use again. It changes nothing about them: the caller activates what
// it takes, and deactivates it before giving it back.
template <typename T>
class Pool {
    // Components may be destroyed while the pool knows them, so it keeps a Ref to each.
    using Known = std::conditional_t<std::is_base_of_v<Tracked, T>, Ref<T>, T*>;

public:
    explicit Pool(std::unique_ptr<IPoolFactory<T>> factory, int prewarm = 0) : factory_(std::move(factory)) {
        while (prewarm-- > 0) available_.push_back(&Make());
    }

    // The object that was given back last, or a new one.
    T& Get() {
        while (!available_.empty()) {
            const Known last = available_.back();
            available_.pop_back();
            if (last) return *last;
        }
        return Make();
    }
    // An object must not be given back twice, or the pool hands it to two callers.
    void Return(T& object) { available_.push_back(&object); }

    // All objects that the pool made and that still exist, in use or not.
    std::vector<T*> All() const {
        std::vector<T*> all;
        for (const Known& made : made_)
            if (made) all.push_back(&*made);
        return all;
    }

private:
    T& Make() {
        T& made = factory_->Create();
        made_.push_back(&made);
        return made;
    }

    std::unique_ptr<IPoolFactory<T>> factory_;
    std::vector<Known> made_, available_;
};

// Pools by key, such as the effects by their type.
template <typename Key, typename T>
class MultiPool {
public:
    void Add(const Key& key, std::unique_ptr<IPoolFactory<T>> factory, int prewarm = 0) {
        if (pools_.contains(key)) throw Error("there is a pool under this key already");
        pools_.emplace(key, Pool<T>(std::move(factory), prewarm));
    }
    void Remove(const Key& key) { pools_.erase(key); }
    bool Has(const Key& key) const { return pools_.contains(key); }
    T& Get(const Key& key) { return Of(key).Get(); }
    void Return(const Key& key, T& object) { Of(key).Return(object); }
    // Null, or false, when there is no pool under the key.
    T* TryGet(const Key& key) { return Has(key) ? &Get(key) : nullptr; }
    bool TryReturn(const Key& key, T& object) {
        if (Has(key)) Return(key, object);
        return Has(key);
    }

    std::vector<T*> All() const {
        std::vector<T*> all;
        for (const auto& [key, pool] : pools_)
            for (T* made : pool.All()) all.push_back(made);
        return all;
    }

private:
    Pool<T>& Of(const Key& key) {
        const auto found = pools_.find(key);
        if (found == pools_.end()) throw Error("there is no pool under this key");
        return found->second;
    }
    std::map<Key, Pool<T>> pools_;
};

}  // namespace game

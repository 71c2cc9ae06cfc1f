#pragma once
#include <functional>
#include <memory>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/core/event.h"
#include "engine/core/time.h"
#include "engine/scene/scene.h"

namespace engine {

class CallList;
class RoutineScheduler;

// The moments of a tick at which the engine's own systems work, in this order. The callbacks of the
// components come in between.
enum class Phase {
    Input,        // first, once new components are started
    PhysicsStep,  // in each physics step, after OnPhysicsStep: bodies move, contacts are told
    PhysicsDone,  // once a tick, after its physics steps: moving bodies are placed between two steps
    Tweens,       // after OnFrame
    Animation,    // after the routines
    Aim,          // after OnLateFrame
    Canvas,       // after OnWidgetFrame
    TickEnd,      // after destruction
    Count
};

// All scenes and everything that runs in them. There is one at a time.
class World {
public:
    World();
    ~World();
    World(const World&) = delete;
    World& operator=(const World&) = delete;
    static World& Current();
    static bool Exists();

    // Advances the game by 1/90 s, then loads the scenes that were requested meanwhile.
    void Tick();
    void Tick(int count) {
        while (count-- > 0) Tick();
    }

    // --- scenes
    // Finds a scene by path. Raises an error for a path it does not know, or for broken data.
    using SceneSource = std::function<SceneRecipe(const std::string& path)>;
    void SetSceneSource(SceneSource source) { sceneSource_ = std::move(source); }
    // LoadScene replaces the loaded scenes, LoadSceneBeside adds one. Both take effect after the running
    // tick; of two LoadScene calls in a tick the last one counts.
    void LoadScene(std::string path);
    void LoadSceneBeside(std::string path);
    bool SceneLoadPending() const { return !requestedScene_.empty(); }
    // The path of the last LoadScene if its scene could not be loaded, otherwise empty. The log says why. The
    // previous scene is still there, unless the error came up while the new one was being built.
    const std::string& UnreadableScene() const { return unreadableScene_; }
    Scene& ActiveScene() const { return *activeScene_; }
    // The scenes now loaded, the active one first; without Persistent and Shelf.
    const std::vector<std::unique_ptr<Scene>>& Scenes() const { return scenes_; }
    // Holds the objects that stay when another scene is loaded.
    Scene& Persistent() const { return *persistent_; }
    void KeepAcrossScenes(SceneObject& object);
    // Holds objects that exist to be read, such as a sample of a projectile: their components never get
    // OnCreated, OnEnabled or a later callback.
    Scene& Shelf() const { return *shelf_; }

    Event<> EventSceneCleared;          // the old scene is gone, nothing of the new one exists yet
    Event<Scene&> EventSceneLoaded;     // each scene of a load, after its components started
    Event<Scene&> EventSceneUnloading;  // each scene before it is destroyed, also at the end of the world

    // --- objects
    // Builds the template under the parent, at a pose relative to it. If the object is active, its components
    // are created and enabled when this returns, and started later.
    SceneObject& Instantiate(const Template& source, SceneObject* parent = nullptr, const Pose& local = {},
                             const std::function<void(SceneObject&)>& setUp = nullptr);
    // Take effect at the end of the tick, or when the scaled delay has passed.
    void Destroy(SceneObject& object, float delay = 0);
    void Destroy(Component& component);

    template <typename T>
    std::vector<T*> FindAll(bool inactiveToo = false) const {
        std::vector<T*> found;
        for (const auto& scene : scenes_)
            for (T* match : scene->FindAll<T>(inactiveToo)) found.push_back(match);
        for (const Scene* scene : {empty_.get(), persistent_.get()})
            for (T* match : scene->FindAll<T>(inactiveToo)) found.push_back(match);
        return found;
    }
    template <typename T>
    T* FindFirst(bool inactiveToo = false) const {
        const std::vector<T*> found = FindAll<T>(inactiveToo);
        return found.empty() ? nullptr : found.front();
    }

    // --- the engine's systems
    // The world's only T, made from `T(World&)` when it is first asked for; destroyed with the world, the
    // last made first.
    template <typename T>
    T& System() {
        std::shared_ptr<void>& system = systems_[typeid(T)];
        if (!system) {
            auto made = std::make_shared<T>(*this);
            systemOrder_.push_back(made);
            systems_[typeid(T)] = made;
            return *made;
        }
        return *static_cast<T*>(system.get());
    }
    void At(Phase phase, std::function<void()> work);

    // The scaled time since the last physics step, as a fraction of a step.
    float PhysicsPart() const { return static_cast<float>(physicsTime_ / Time::kPhysicsStep); }

    void PauseApplication(bool paused);
    void QuitApplication();

    // Where between the last two ticks a picture shows the world, 0 to 1.
    float DrawPart() const { return drawPart_; }
    void SetDrawPart(float part) { drawPart_ = part; }

private:
    friend class Component;
    friend class Scene;
    friend class SceneObject;

    struct LateDestroy {
        Ref<SceneObject> object;
        double time;
    };

    void Run(Phase phase);
    void Wake(const std::vector<SceneObject*>& roots);
    void StartPending();
    void QueueStart(Component& component);
    void DestroyPending();
    void DestroyNow(SceneObject& object);
    void Dismantle(SceneObject& object);  // destroys its components and children
    void DestroyNow(Component& component);
    void DestroyScene(Scene& scene);
    void LoadRequested();
    bool BuildScene(const std::string& path, const SceneRecipe& recipe);  // false if an error cut it short
    void ForEachComponent(const std::function<void(Component&)>& call);

    SceneSource sceneSource_;
    std::vector<std::unique_ptr<Scene>> scenes_;
    std::unique_ptr<Scene> persistent_, shelf_, empty_;
    Scene* activeScene_ = nullptr;
    std::string requestedScene_, unreadableScene_;
    std::vector<std::string> requestedBeside_;

    std::unique_ptr<CallList[]> calls_;
    std::unique_ptr<RoutineScheduler> routines_;
    std::vector<std::function<void()>> phases_[static_cast<int>(Phase::Count)];
    std::vector<Ref<Component>> toStart_;
    std::vector<Ref<SceneObject>> toDestroy_;
    std::vector<Ref<Component>> componentsToDestroy_;
    std::vector<LateDestroy> lateDestroy_;
    std::unordered_map<std::type_index, std::shared_ptr<void>> systems_;
    std::vector<std::shared_ptr<void>> systemOrder_;
    double physicsTime_ = 0;  // scaled time that the physics steps still have to catch up with
    float drawPart_ = 1;
};

// Shorthand for the calls that game code makes all the time.
inline SceneObject& Instantiate(const Template& source, SceneObject* parent = nullptr, const Pose& local = {},
                                const std::function<void(SceneObject&)>& setUp = nullptr) {
    return World::Current().Instantiate(source, parent, local, setUp);
}
inline void Destroy(SceneObject& object, float delay = 0) { World::Current().Destroy(object, delay); }
inline void Destroy(Component& component) { World::Current().Destroy(component); }

}  // namespace engine

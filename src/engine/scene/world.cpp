#include "engine/scene/world.h"

#include <optional>

#include "engine/core/log.h"
#include "engine/scene/call_list.h"
#include "engine/scene/routine_scheduler.h"
#include "engine/store/key_value_store.h"

namespace engine {
namespace {
World* current = nullptr;

void SortByOrder(auto& components, auto order) {
    std::stable_sort(components.begin(), components.end(),
                     [&](const auto& a, const auto& b) { return order(*a) < order(*b); });
}
}  // namespace

// --- scenes as such

std::string Scene::Name() const {
    const size_t slash = path_.rfind('/');
    const std::string file = slash == std::string::npos ? path_ : path_.substr(slash + 1);
    return file.substr(0, file.find('.'));
}

SceneObject& Scene::Create(std::string name, SceneObject* parent) {
    auto* object = new SceneObject(std::move(name));
    object->scene_ = this;
    object->parent_ = parent;
    object->active_ = !parent || parent->active_;
    object->asleep_ = parent ? parent->asleep_ : asleep_;
    (parent ? parent->children_ : roots_).push_back(object);
    return *object;
}

SceneObject* Scene::Find(std::string_view path) const {
    const size_t slash = path.find('/');
    for (SceneObject* root : roots_) {
        if (root->Name() != path.substr(0, slash) || root->Expired()) continue;
        if (slash == std::string_view::npos) return root;
        if (SceneObject* found = root->Find(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

// --- life of the world

World::World()
    : persistent_(new Scene("persistent")),
      shelf_(new Scene("shelf")),
      empty_(new Scene("")),
      calls_(std::make_unique<CallList[]>(static_cast<size_t>(Callback::Count))),
      routines_(std::make_unique<RoutineScheduler>()) {
    if (current) throw Error("there is a world already");
    current = this;
    Time::Restart();
    shelf_->asleep_ = true;
    activeScene_ = empty_.get();
    for (int i = 0; i < static_cast<int>(Callback::Count); ++i) calls_[i].SetKind(static_cast<Callback>(i));
}

World::~World() {
    for (const auto& scene : scenes_) DestroyScene(*scene);
    DestroyScene(*empty_);
    DestroyScene(*persistent_);
    DestroyScene(*shelf_);
    for (auto& work : phases_) work.clear();
    // The system made last is destroyed first, so that it can still use the older ones.
    while (!systemOrder_.empty()) {
        const std::shared_ptr<void> last = std::move(systemOrder_.back());
        systemOrder_.pop_back();
        std::erase_if(systems_, [&last](const auto& entry) { return entry.second == last; });
    }
    current = nullptr;
}

World& World::Current() {
    if (!current) throw Error("there is no world");
    return *current;
}

bool World::Exists() { return current != nullptr; }

void World::At(Phase phase, std::function<void()> work) {
    phases_[static_cast<int>(phase)].push_back(std::move(work));
}

void World::Run(Phase phase) {
    for (const auto& work : phases_[static_cast<int>(phase)])
        Guarded(work, [] { return "in a system of the engine"; });
}

void World::Tick() {
    std::optional<KeyValueStore::OneWrite> booked(std::in_place);
    const auto call = [this](Callback callback, auto method) {
        calls_[static_cast<int>(callback)].Run(method);
    };
    Time::BeginTick();
    StartPending();  // before Phase::Input, so that taps reach only started components
    Run(Phase::Input);
    StartPending();

    for (physicsTime_ += Time::Delta(); physicsTime_ >= Time::kPhysicsStep;
         physicsTime_ -= Time::kPhysicsStep) {
        Time::BeginPhysicsStep();
        call(Callback::PhysicsStep, [](Component& c) { c.OnPhysicsStep(); });
        Run(Phase::PhysicsStep);
    }
    Time::EndPhysicsSteps();
    Run(Phase::PhysicsDone);
    StartPending();

    call(Callback::Frame, [](Component& c) { c.OnFrame(); });
    Run(Phase::Tweens);
    routines_->Step();
    StartPending();  // so that what appeared by now is not drawn before it is started
    Run(Phase::Animation);
    call(Callback::LateFrame, [](Component& c) { c.OnLateFrame(); });
    Run(Phase::Aim);
    call(Callback::Aimed, [](Component& c) { c.OnAimed(); });
    call(Callback::CameraFrame, [](Component& c) { c.OnCameraFrame(); });
    call(Callback::WidgetFrame, [](Component& c) { c.OnWidgetFrame(); });
    Run(Phase::Canvas);

    DestroyPending();
    Run(Phase::TickEnd);
    booked.emplace();
    LoadRequested();
}

void World::ForEachComponent(const std::function<void(Component&)>& call) {
    std::vector<Component*> components;
    for (const Scene* scene : {persistent_.get(), empty_.get()})
        for (const SceneObject* root : scene->roots_) root->CollectComponents(components);
    for (const auto& scene : scenes_)
        for (const SceneObject* root : scene->roots_) root->CollectComponents(components);
    for (Component* component : components)
        if (component->created_)
            Guarded([&] { call(*component); }, [&] { return TypeName(typeid(*component)); });
}

void World::PauseApplication(bool paused) {
    ForEachComponent([=](Component& component) { component.OnApplicationPause(paused); });
}

void World::QuitApplication() {
    ForEachComponent([](Component& component) { component.OnApplicationQuit(); });
}

// --- waking and starting

SceneObject& World::Instantiate(const Template& source, SceneObject* parent, const Pose& local,
                                const std::function<void(SceneObject&)>& setUp) {
    Scene& scene = parent ? *parent->scene_ : *activeScene_;
    SceneObject& object = scene.Create(source.name, parent);
    const bool wakes = !object.asleep_;
    object.asleep_ = true;
    object.SetLocalPosition(local.position);
    object.SetLocalRotation(local.rotation);
    try {
        source.build(object);
        if (setUp) setUp(object);
    } catch (...) {
        DestroyNow(object);
        throw;
    }
    if (wakes) Wake({&object});
    return object;
}

void World::Wake(const std::vector<SceneObject*>& roots) {
    std::vector<Component*> components;
    for (SceneObject* root : roots) {
        root->Visit([](SceneObject& object) {
            object.asleep_ = false;
            return true;
        });
        root->CollectComponents(components);
    }
    SortByOrder(components, [](const Component& c) { return c.order_; });
    for (Component* component : components) component->Create();
}

void World::QueueStart(Component& component) {
    if (component.startQueued_) return;
    component.startQueued_ = true;
    toStart_.push_back(&component);
}

void World::StartPending() {
    while (!toStart_.empty()) {
        std::vector<Ref<Component>> starting;
        starting.swap(toStart_);
        std::erase_if(starting, [](const auto& component) { return !component; });
        SortByOrder(starting, [](const Component& c) { return c.order_; });
        for (const Ref<Component>& component : starting) {
            component->startQueued_ = false;
            if (!component->running_ || component->started_) continue;  // queued again when it is enabled
            component->started_ = true;
            Guarded([&] { component->OnStarted(); },
                    [&] { return TypeName(typeid(*component)) + " when started"; });
        }
    }
}

// --- destruction

void World::Destroy(SceneObject& object, float delay) {
    if (delay > 0) {
        lateDestroy_.push_back({&object, Time::Now() + delay});
    } else {
        toDestroy_.push_back(&object);
    }
}

void World::Destroy(Component& component) { componentsToDestroy_.push_back(&component); }

void World::DestroyPending() {
    std::erase_if(lateDestroy_, [this](const LateDestroy& late) {
        if (Time::Now() < late.time) return false;
        toDestroy_.push_back(late.object);
        return true;
    });
    // OnDestroyed may destroy more objects and components, which lengthens the lists.
    for (size_t i = 0; i < componentsToDestroy_.size(); ++i)
        if (Component* component = componentsToDestroy_[i].Get()) DestroyNow(*component);
    componentsToDestroy_.clear();
    std::vector<SceneObject*> gone;
    std::vector<Pinned> kept;
    for (size_t i = 0; i < toDestroy_.size(); ++i) {
        SceneObject* object = toDestroy_[i].Get();
        if (!object || object->destroying_) continue;
        Dismantle(*object);
        kept.emplace_back(object);
        gone.push_back(object);
        object->Expire();
    }
    toDestroy_.clear();
    // The destroyed objects leave the tree together, so that each list of children is searched only once.
    std::vector<std::vector<SceneObject*>*> lists;
    for (const SceneObject* object : gone)
        lists.push_back(object->parent_ ? &object->parent_->children_ : &object->scene_->roots_);
    std::sort(lists.begin(), lists.end());
    lists.erase(std::unique(lists.begin(), lists.end()), lists.end());
    for (std::vector<SceneObject*>* list : lists)
        std::erase_if(*list, [](const SceneObject* object) { return object->Expired(); });
}

void World::DestroyNow(Component& component) {
    if (component.destroying_) return;
    SceneObject& object = component.Object();
    component.destroying_ = true;
    component.RefreshRunning();
    if (component.created_)
        Guarded([&] { component.OnDestroyed(); },
                [&] { return TypeName(typeid(component)) + " when destroyed"; });
    component.Release();
    const auto place = std::find_if(object.components_.begin(), object.components_.end(),
                                    [&](const auto& held) { return held.get() == &component; });
    if (component.Pins() > 0) place->release();  // freed by the last code that runs in it
    object.components_.erase(place);
}

void World::Dismantle(SceneObject& object) {
    object.destroying_ = true;
    object.SetActive(false);
    while (!object.children_.empty()) {
        SceneObject& child = *object.children_.back();
        if (child.destroying_) {
            object.children_.pop_back();
            child.parent_ = nullptr;
        } else {
            DestroyNow(child);
        }
    }
    while (!object.components_.empty()) DestroyNow(*object.components_.back());
}

void World::DestroyNow(SceneObject& object) {
    if (object.destroying_) return;
    Dismantle(object);
    object.DetachFromTree();
    object.Expire();
    if (object.Pins() == 0) delete &object;
}

void World::DestroyScene(Scene& scene) {
    EventSceneUnloading(scene);
    for (SceneObject* root : std::vector(scene.roots_)) root->SetActive(false);
    while (!scene.roots_.empty()) DestroyNow(*scene.roots_.back());
}

// --- loading

void World::LoadScene(std::string path) { requestedScene_ = std::move(path); }
void World::LoadSceneBeside(std::string path) { requestedBeside_.push_back(std::move(path)); }

void World::KeepAcrossScenes(SceneObject& object) {
    if (object.scene_ == persistent_.get()) return;
    const Pose pose = object.WorldPose();
    object.DetachFromTree();
    object.parent_ = nullptr;
    object.Visit([this](SceneObject& part) {
        part.scene_ = persistent_.get();
        if (part.watched_) part.Tell(ObjectChange::Parent);
        return true;
    });
    persistent_->roots_.push_back(&object);
    object.MarkMoved();
    object.SetPose(pose);
}

bool World::BuildScene(const std::string& path, const SceneRecipe& recipe) {
    scenes_.push_back(std::unique_ptr<Scene>(new Scene(path)));
    Scene& scene = *scenes_.back();
    scene.asleep_ = true;
    const bool whole = Guarded([&] { recipe.build(scene); }, [&] { return path; });
    scene.asleep_ = false;
    return whole;
}

void World::LoadRequested() {
    const std::string path = std::exchange(requestedScene_, "");
    const std::vector<std::string> beside = std::exchange(requestedBeside_, {});
    if (path.empty() && beside.empty()) return;

    // Read before anything is destroyed: with a broken file the game stays where it is.
    std::vector<std::pair<std::string, SceneRecipe>> recipes;
    const auto read = [&](const std::string& wanted) {
        return Guarded([&] { recipes.emplace_back(wanted, sceneSource_(wanted)); }, [&] { return wanted; });
    };
    if (!path.empty()) {
        unreadableScene_ = read(path) ? "" : path;
        if (!unreadableScene_.empty()) return;
        if (const std::string companion = recipes.front().second.companion; !companion.empty())
            read(companion);
    }
    for (const std::string& other : beside) read(other);

    if (!path.empty()) {
        for (const auto& scene : scenes_) {
            DestroyScene(*scene);
        }
        DestroyScene(*empty_);
        DestroyPending();
        scenes_.clear();
        activeScene_ = empty_.get();
        Time::MarkLevelLoad();
        physicsTime_ = 0;
        EventSceneCleared();
    }

    std::vector<Scene*> loaded;
    for (const auto& [wanted, recipe] : recipes) {
        const bool whole = BuildScene(wanted, recipe);
        loaded.push_back(scenes_.back().get());
        if (wanted != path) continue;
        activeScene_ = loaded.back();
        if (!whole) {  // reported as unreadable, since half a level would only show a black screen
            unreadableScene_ = path;
            return;
        }
    }
    for (Scene* scene : loaded) Wake(scene->roots_);
    StartPending();
    for (Scene* scene : loaded) EventSceneLoaded(*scene);
}

}  // namespace engine

#pragma once
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/core/ref.h"
#include "engine/math/math.h"
#include "engine/scene/callbacks.h"
#include "engine/scene/component.h"
#include "engine/scene/component_class.h"

namespace engine {

class RectTransform;
class SceneObject;

// What an object is made of: a function that adds components and children and sets their fields. It is
// compared by identity, so keep one Template for each kind of thing.
struct Template {
    std::string name;
    std::function<void(SceneObject&)> build;
};

// A named place in the scene tree, with components that give it behaviour.
class SceneObject final : public Tracked {
public:
    const std::string& Name() const { return name_; }
    void SetName(std::string name) { name_ = std::move(name); }
    int Layer() const { return layer_; }
    void SetLayer(int layer);
    void SetLayerOfAll(int layer);  // this object and everything below it
    bool IsStatic() const { return static_; }
    void SetStatic(bool value) { static_ = value; }

    // --- activity
    bool ActiveSelf() const { return activeSelf_; }
    bool ActiveInHierarchy() const { return active_; }
    void SetActive(bool active);

    // --- tree
    class Scene* Scene() const { return scene_; }
    SceneObject* Parent() const { return parent_; }
    const std::vector<SceneObject*>& Children() const { return children_; }
    void SetSiblingIndex(int index);  // clamped
    void SetAsLastSibling() { SetSiblingIndex(1 << 30); }
    // Null makes the object a root of its scene. Without `keepWorldPose` its pose relative to the parent
    // stays the same, so that it moves in the world.
    void SetParent(SceneObject* parent, bool keepWorldPose = true);
    bool IsBelow(const SceneObject& ancestor) const;
    // A direct child by name, or one further down by a path such as "Body/Head". Null when there is none.
    SceneObject* Find(std::string_view path) const;
    SceneObject& AddChild(std::string name);

    // --- components
    template <typename T>
    T& AddComponent() {
        return AddComponent<T>([](T&) {});
    }
    // `setUp` sets the fields before OnCreated is called.
    template <typename T, typename SetUp>
    T& AddComponent(SetUp&& setUp) {
        auto component = std::make_unique<T>();
        T& result = *component;
        setUp(result);
        Attach(std::move(component), ComponentClass::Of<T>(), CallbacksOf<T>(), OrderOf<T>());
        return result;
    }
    // The first component that is a T, also through a base class or interface; null when there is none.
    template <typename T>
    T* GetComponent() const {
        for (const auto& component : components_)
            if (T* found = ComponentClass::Cast<T>(*component); found && !component->Expired()) return found;
        return nullptr;
    }
    template <typename T>
    std::vector<T*> GetComponents() const {
        std::vector<T*> found;
        CollectOwn(found);
        return found;
    }
    template <typename T>
    T& GetOrAddComponent() {
        T* found = GetComponent<T>();
        return found ? *found : AddComponent<T>();
    }
    // This object first, then depth first in child order.
    template <typename T>
    std::vector<T*> GetComponentsInChildren(bool inactiveToo = false) const {
        std::vector<T*> found;
        CollectBelow(found, inactiveToo);
        return found;
    }
    template <typename T>
    T* GetComponentInChildren(bool inactiveToo = false) const {
        if (!inactiveToo && !active_) return nullptr;
        if (T* found = GetComponent<T>()) return found;
        for (const SceneObject* child : children_)
            if (T* found = child->GetComponentInChildren<T>(inactiveToo)) return found;
        return nullptr;
    }
    template <typename T>
    T* GetComponentInParents() const {
        for (const SceneObject* object = this; object; object = object->parent_)
            if (T* found = object->GetComponent<T>()) return found;
        return nullptr;
    }
    const std::vector<std::unique_ptr<Component>>& Components() const { return components_; }
    // The object's place on a canvas; null for an object of the 3D world.
    RectTransform* Rectangle() const { return rectangle_; }

    // Calls `visit` for this object and all below it; where it returns false, the children are skipped.
    void Visit(const std::function<bool(const SceneObject&)>& visit) const;
    void Visit(const std::function<bool(SceneObject&)>& visit);

    // --- place; a value that is not finite is refused with an error in the log
    Vec3 LocalPosition() const { return localPosition_; }
    Quat LocalRotation() const { return localRotation_; }
    Vec3 LocalScale() const { return localScale_; }
    void SetLocalPosition(Vec3 position);
    void SetLocalRotation(Quat rotation);
    void SetLocalScale(Vec3 scale);
    void SetLocalScale(float scale) { SetLocalScale(Vec3(scale)); }
    Vec3 Position() const;
    Quat Rotation() const;
    Vec3 WorldScale() const;  // only approximate for an object turned within an unevenly scaled parent
    void SetPosition(Vec3 position);
    void SetRotation(Quat rotation);
    void SetPose(const Pose& pose);
    // Sets the local poses of the first object and of others below it, which is much cheaper than one by one.
    // Null objects are skipped.
    static void PlaceBranch(std::span<SceneObject* const> objects, std::span<const Pose> places);
    Pose WorldPose() const { return {Position(), Rotation()}; }
    Vec3 Forward() const { return Rotation() * kForward; }
    Vec3 Right() const { return Rotation() * kRight; }
    Vec3 Up() const { return Rotation() * kUp; }
    void LookAt(Vec3 point, Vec3 up = kUp) { SetRotation(LookRotation(point - Position(), up)); }
    const Mat4& LocalToWorld() const;
    Vec3 ToWorld(Vec3 localPoint) const { return Vec3(LocalToWorld() * Vec4(localPoint, 1)); }
    Vec3 ToLocal(Vec3 worldPoint) const { return Vec3(glm::inverse(LocalToWorld()) * Vec4(worldPoint, 1)); }
    // Grows with every change of the place in the world; lets systems see what moved.
    uint32_t PoseVersion() const { return poseVersion_; }

protected:
    void OnUnpinned() override;

private:
    friend class Component;
    friend class RectTransform;
    friend class Scene;
    friend class World;
    explicit SceneObject(std::string name) : Tracked(kKeptWhilePinned), name_(std::move(name)) {}

    void Attach(std::unique_ptr<Component> component, ComponentClass& kind, uint32_t callbacks, int order);
    void MarkMoved();
    void Tell(ObjectChange change);  // calls OnObjectChanged of its components
    void RefreshActive();
    void DetachFromTree();
    void CollectComponents(std::vector<Component*>& into) const;
    template <typename T>
    void CollectOwn(std::vector<T*>& into) const {
        for (const auto& component : components_)
            if (T* match = ComponentClass::Cast<T>(*component)) into.push_back(match);
    }
    template <typename T>
    void CollectBelow(std::vector<T*>& into, bool inactiveToo) const {
        if (!inactiveToo && !active_) return;
        CollectOwn(into);
        for (const SceneObject* child : children_) child->CollectBelow(into, inactiveToo);
    }

    std::string name_;
    class Scene* scene_ = nullptr;
    SceneObject* parent_ = nullptr;
    std::vector<SceneObject*> children_;
    std::vector<std::unique_ptr<Component>> components_;
    RectTransform* rectangle_ = nullptr;

    Vec3 localPosition_{0};
    Quat localRotation_{1, 0, 0, 0};
    Vec3 localScale_{1};
    mutable Mat4 localToWorld_{1};
    mutable Quat worldRotation_{1, 0, 0, 0};
    mutable bool matrixOld_ = true;
    uint32_t poseVersion_ = 0;

    int layer_ = 0;
    bool static_ = false;
    bool activeSelf_ = true;
    bool active_ = true;
    bool asleep_ = false;  // under construction, or in a scene that never wakes: OnCreated has to wait
    bool destroying_ = false;
    bool watched_ = false;  // by a component with OnObjectChanged
};

template <typename T>
T* Component::GetComponent() const {
    return Object().GetComponent<T>();
}

}  // namespace engine

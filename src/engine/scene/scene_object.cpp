#include "engine/scene/scene_object.h"

#include "engine/core/log.h"
#include "engine/scene/scene.h"

namespace engine {

void SceneObject::OnUnpinned() { delete this; }

void SceneObject::SetLayer(int layer) {
    if (layer == layer_) return;
    if (layer < 0 || layer > 31) throw OutOfRangeError(std::to_string(layer), "there are 32 layers");
    layer_ = layer;
    if (watched_) Tell(ObjectChange::Layer);
}

void SceneObject::SetLayerOfAll(int layer) {
    SetLayer(layer);
    for (SceneObject* child : children_) child->SetLayerOfAll(layer);
}

// --- activity

void SceneObject::SetActive(bool active) {
    if (activeSelf_ == active) return;
    activeSelf_ = active;
    RefreshActive();
}

void SceneObject::CollectComponents(std::vector<Component*>& into) const {
    for (const auto& component : components_) into.push_back(component.get());
    for (const SceneObject* child : children_) child->CollectComponents(into);
}

void SceneObject::RefreshActive() {
    const bool active = activeSelf_ && (!parent_ || parent_->active_);
    if (active == active_) return;
    // All flags first: a callback sees the whole branch as it is now.
    Visit([](SceneObject& object) {
        const bool now = object.activeSelf_ && (!object.parent_ || object.parent_->active_);
        if (now == object.active_) return false;
        object.active_ = now;
        return true;
    });
    std::vector<Component*> components;
    CollectComponents(components);
    std::stable_sort(components.begin(), components.end(),
                     [](const Component* a, const Component* b) { return a->order_ < b->order_; });
    for (Component* component : components) {
        if (!component->created_) {
            component->Create();
        } else {
            component->RefreshRunning();
        }
        if (!component->object_->active_) component->StopAllRoutines();
    }
}

void SceneObject::Attach(std::unique_ptr<Component> component, ComponentClass& kind, uint32_t callbacks,
                         int order) {
    Component& added = *component;
    kind.Add(added);
    added.object_ = this;
    added.callbacks_ = callbacks;
    added.order_ = order;
    watched_ = watched_ || (callbacks & kWatchesObject);
    components_.push_back(std::move(component));
    added.OnAttached(false);
    added.Create();
}

// --- tree

void SceneObject::SetSiblingIndex(int index) {
    std::vector<SceneObject*>& siblings = parent_ ? parent_->children_ : scene_->roots_;
    std::erase(siblings, this);
    siblings.insert(siblings.begin() + std::clamp<std::ptrdiff_t>(index, 0, std::ssize(siblings)), this);
}

bool SceneObject::IsBelow(const SceneObject& ancestor) const {
    for (const SceneObject* object = parent_; object; object = object->parent_)
        if (object == &ancestor) return true;
    return false;
}

void SceneObject::SetParent(SceneObject* parent, bool keepWorldPose) {
    if (parent == parent_) return;
    if (parent && (parent == this || parent->IsBelow(*this)))
        throw Error("'" + name_ + "' cannot hang below itself");
    const Pose pose = WorldPose();
    const Vec3 scale = WorldScale();
    DetachFromTree();
    parent_ = parent;
    if (parent) {
        class Scene* scene = parent->scene_;
        Visit([scene](SceneObject& object) {
            object.scene_ = scene;
            return true;
        });
        parent->children_.push_back(this);
    } else {
        scene_->roots_.push_back(this);
    }
    Visit([](SceneObject& object) {
        if (object.watched_) object.Tell(ObjectChange::Parent);
        return true;
    });
    MarkMoved();
    if (keepWorldPose) {
        SetPose(pose);
        const Vec3 parentScale = parent ? parent->WorldScale() : kOne;
        for (int i = 0; i < 3; ++i)
            if (parentScale[i] != 0) localScale_[i] = scale[i] / parentScale[i];
        MarkMoved();
    }
    for (size_t i = 0; i < components_.size(); ++i) components_[i]->OnAttached(keepWorldPose);
    RefreshActive();
}

void SceneObject::Tell(ObjectChange change) {
    for (const auto& component : components_)
        if (component->callbacks_ & kWatchesObject) component->OnObjectChanged(change);
}

void SceneObject::DetachFromTree() {
    // Searched from the end, since the objects added last are mostly removed first.
    std::vector<SceneObject*>& siblings = parent_ ? parent_->children_ : scene_->roots_;
    const auto place = std::find(siblings.rbegin(), siblings.rend(), this);
    if (place != siblings.rend()) siblings.erase(std::next(place).base());
}

SceneObject* SceneObject::Find(std::string_view path) const {
    const size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    for (SceneObject* child : children_) {
        if (child->name_ != first || child->Expired()) continue;
        if (slash == std::string_view::npos) return child;
        if (SceneObject* found = child->Find(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

SceneObject& SceneObject::AddChild(std::string name) { return scene_->Create(std::move(name), this); }

void SceneObject::Visit(const std::function<bool(const SceneObject&)>& visit) const {
    if (!visit(*this)) return;
    for (size_t i = 0; i < children_.size(); ++i) std::as_const(*children_[i]).Visit(visit);
}

void SceneObject::Visit(const std::function<bool(SceneObject&)>& visit) {
    if (!visit(*this)) return;
    for (size_t i = 0; i < children_.size(); ++i) children_[i]->Visit(visit);
}

// --- place

void SceneObject::MarkMoved() {
    ++poseVersion_;
    matrixOld_ = true;
    if (watched_) Tell(ObjectChange::Place);
    for (SceneObject* child : children_) child->MarkMoved();
}

namespace {
bool Refuse(bool finite, const std::string& name) {
    if (!finite) Log::Error("'" + name + "' was given a place that is not a number");
    return !finite;
}
Quat TurnBelow(const SceneObject* parent, Quat rotation) {
    return parent ? glm::normalize(glm::inverse(parent->Rotation()) * rotation) : rotation;
}
}  // namespace

void SceneObject::SetLocalPosition(Vec3 position) {
    if (position == localPosition_ || Refuse(IsFinite(position), name_)) return;
    localPosition_ = position;
    MarkMoved();
}

void SceneObject::SetLocalRotation(Quat rotation) {
    if (rotation == localRotation_ || Refuse(IsFinite(rotation), name_)) return;
    localRotation_ = rotation;
    MarkMoved();
}

void SceneObject::SetLocalScale(Vec3 scale) {
    if (scale == localScale_ || Refuse(IsFinite(scale), name_)) return;
    localScale_ = scale;
    MarkMoved();
}

void SceneObject::PlaceBranch(std::span<SceneObject* const> objects, std::span<const Pose> places) {
    for (size_t i = 0; i < objects.size(); ++i) {
        if (!objects[i] ||
            Refuse(IsFinite(places[i].position) && IsFinite(places[i].rotation), objects[i]->name_))
            continue;
        objects[i]->localPosition_ = places[i].position;
        objects[i]->localRotation_ = places[i].rotation;
    }
    if (!objects.empty() && objects[0]) objects[0]->MarkMoved();
}

const Mat4& SceneObject::LocalToWorld() const {
    if (matrixOld_) {
        Mat4 local = glm::mat4_cast(localRotation_);
        local[0] *= localScale_.x;
        local[1] *= localScale_.y;
        local[2] *= localScale_.z;
        local[3] = Vec4(localPosition_, 1);
        localToWorld_ = parent_ ? parent_->LocalToWorld() * local : local;
        worldRotation_ = parent_ ? parent_->worldRotation_ * localRotation_ : localRotation_;
        matrixOld_ = false;
    }
    return localToWorld_;
}

Vec3 SceneObject::Position() const { return Vec3(LocalToWorld()[3]); }

Quat SceneObject::Rotation() const {
    LocalToWorld();
    return worldRotation_;
}

Vec3 SceneObject::WorldScale() const {
    const Mat4& m = LocalToWorld();
    return {glm::length(Vec3(m[0])), glm::length(Vec3(m[1])), glm::length(Vec3(m[2]))};
}

void SceneObject::SetPosition(Vec3 position) {
    const Vec3 place = parent_ ? parent_->ToLocal(position) : position;
    // A parent scaled to zero holds all its children in one point, so the object can't move.
    if (parent_ && IsFinite(position) && !IsFinite(place)) return;
    SetLocalPosition(place);
}

void SceneObject::SetRotation(Quat rotation) { SetLocalRotation(TurnBelow(parent_, rotation)); }

void SceneObject::SetPose(const Pose& pose) {
    const Vec3 place = parent_ ? parent_->ToLocal(pose.position) : pose.position;
    const Quat turn = TurnBelow(parent_, pose.rotation);
    if (!IsFinite(place) || !IsFinite(turn)) {  // one of the two may still be valid
        SetPosition(pose.position);
        SetRotation(pose.rotation);
        return;
    }
    if (place == localPosition_ && turn == localRotation_) return;
    localPosition_ = place;
    localRotation_ = turn;
    MarkMoved();  // once for both, since it goes through all objects below
}

}  // namespace engine

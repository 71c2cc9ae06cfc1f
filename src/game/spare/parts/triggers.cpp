#include "game/spare/parts/triggers.h"

#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "game/base/vector2z.h"

namespace game {

void Trigger::Subscribe(Component& component, RaiseFunction call) {
    const Subscription subscription{&component, call};
    std::erase(subscribed_, subscription);
    subscribed_.push_back(subscription);
}

void Trigger::RaiseAll() {
    for (size_t i = 0; i < subscribed_.size(); ++i) {  // a callback may subscribe others
        const Subscription subscription = subscribed_[i];
        if (subscription.component && subscription.component->ActiveAndEnabled())
            subscription.call(*subscription.component);
    }
}

SceneObject* TriggerExtended::AuthorGO() const { return author_ ? &author_->Object() : nullptr; }

void TriggerExtended::RaiseBy(Component* author) {
    author_ = author;
    RaiseAll();
}

std::string TriggerExtended::StateToString() const {
    return std::to_string(Time::Now()) + "   " + (AuthorGO() ? AuthorGO()->Name() : "name=null");
}

std::unique_ptr<IGeneratable> SimpleTrigger::GetClone(const std::string& generatedName) const {
    return std::make_unique<SimpleTrigger>(CloneName(generatedName));
}

void CollisionTrigger::Raise(Component* author, SceneObject& target, Vec3 normal) {
    Target = &target;
    Normal = normal;
    RaiseBy(author);
}
std::unique_ptr<IGeneratable> CollisionTrigger::GetClone(const std::string& generatedName) const {
    return std::make_unique<CollisionTrigger>(CloneName(generatedName));
}
std::string CollisionTrigger::StateToString() const {
    return SimpleTrigger::StateToString() + "  " + (Target ? Target->Name() : "") + "  " +
           Vector2z(Normal).ToString();
}

void Vector2Trigger::Raise(Component* author, Vec2 position) {
    Position = position;
    RaiseBy(author);
}
std::unique_ptr<IGeneratable> Vector2Trigger::GetClone(const std::string& generatedName) const {
    return std::make_unique<Vector2Trigger>(CloneName(generatedName));
}
std::string Vector2Trigger::StateToString() const {
    return SimpleTrigger::StateToString() + "  " + Vector2z(Position).ToString();
}

}  // namespace game

#include "engine/physics/contact_list.h"

#include "engine/physics/collider.h"
#include "engine/physics/collision.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {
bool ByKey(const ContactList::Contact& a, const ContactList::Contact& b) { return a.key < b.key; }
}  // namespace

void ContactList::Add(const Contact& contact) {
    Contact added = contact;
    if (added.first->number_ > added.second->number_) {
        std::swap(added.first, added.second);
        added.normal = -added.normal;
        added.velocity = -added.velocity;
    }
    added.key =
        static_cast<uint64_t>(added.first->number_) << 32 | static_cast<uint32_t>(added.second->number_);
    if (!next_.empty() && next_.back().key == added.key && next_.back().trigger == added.trigger) {
        Contact& known = next_.back();
        const float impulse = known.impulse + added.impulse;
        if (added.depth > known.depth) known = added;
        known.impulse = impulse;
        return;
    }
    next_.push_back(added);
}

bool ContactList::AreTouching(const Collider& a, const Collider& b) const {
    const auto [low, high] = std::minmax(a.number_, b.number_);
    Contact sought;
    sought.key = static_cast<uint64_t>(low) << 32 | static_cast<uint32_t>(high);
    return std::binary_search(contacts_.begin(), contacts_.end(), sought, ByKey);
}

void ContactList::Tell() {
    std::sort(next_.begin(), next_.end(), ByKey);
    next_.erase(std::unique(next_.begin(), next_.end(),
                            [](const Contact& a, const Contact& b) { return a.key == b.key; }),
                next_.end());
    ended_.clear();
    auto now = next_.begin();
    for (Contact& before : contacts_) {
        if (before.over) continue;
        while (now != next_.end() && now->key < before.key) ++now;
        if (now != next_.end() && now->key == before.key && now->trigger == before.trigger) {
            now->told = before.told;
            --before.first->contacts_, --before.second->contacts_;  // Link counts them anew
        } else {
            ended_.push_back(before);
        }
    }
    contacts_.swap(next_);
    next_.clear();
    Link();

    // A callback may disable any collider, which ends contacts further on in these lists.
    for (Contact& contact : ended_) {
        if (!contact.over) Finish(contact);
    }
    for (Contact& contact : contacts_) {
        if (contact.over) continue;
        if (!contact.told) {
            contact.told = true;
            TellBoth(contact, Moment::Enter);
        } else if (contact.awake) {
            TellBoth(contact, Moment::Stay);
        }
    }
    ended_.clear();
}

// Links the contacts of each collider, so that it finds them without looking at all contacts.
void ContactList::Link() {
    ++step_;
    for (int i = static_cast<int>(contacts_.size()) - 1; i >= 0; --i) {
        Contact& contact = contacts_[i];
        const auto link = [&](Collider& side, int& next) {
            ++side.contacts_;
            next = side.contactStep_ == step_ ? side.firstContact_ : -1;
            side.contactStep_ = step_;
            side.firstContact_ = i;
        };
        link(*contact.first, contact.nextOfFirst);
        link(*contact.second, contact.nextOfSecond);
    }
}

void ContactList::Finish(Contact& contact) {
    contact.over = true;
    --contact.first->contacts_, --contact.second->contacts_;
    if (contact.told) TellBoth(contact, Moment::Exit);
}

void ContactList::Remove(Collider& collider) {
    for (int i = collider.contactStep_ == step_ ? collider.firstContact_ : -1; i >= 0;) {
        Contact& contact = contacts_[i];
        i = contact.first == &collider ? contact.nextOfFirst : contact.nextOfSecond;
        if (!contact.over) Finish(contact);
    }
    for (Contact& contact : ended_) {
        if (collider.contacts_ == 0) return;
        if (!contact.over && (contact.first == &collider || contact.second == &collider)) Finish(contact);
    }
}

void ContactList::Forget(const Scene& scene) {
    for (Contact& contact : contacts_) {
        if (contact.over ||
            (contact.first->Object().Scene() != &scene && contact.second->Object().Scene() != &scene))
            continue;
        contact.told = false;
        Finish(contact);
    }
}

void ContactList::TellBoth(Contact& contact, Moment moment) {
    Collider& first = *contact.first;
    Collider& second = *contact.second;
    if (contact.trigger) {
        TellSide(first, second, nullptr, moment);
        if (moment == Moment::Exit || !contact.over) TellSide(second, first, nullptr, moment);
        return;
    }
    const Vec3 impulse = contact.normal * contact.impulse;
    const Collision toFirst{second, second.Body(), contact.point, contact.normal, -impulse, contact.velocity};
    const Collision toSecond{first, first.Body(), contact.point, -contact.normal, impulse, -contact.velocity};
    TellSide(first, second, &toFirst, moment);
    if (moment == Moment::Exit || !contact.over) TellSide(second, first, &toSecond, moment);
}

void ContactList::TellSide(Collider& side, Collider& other, const Collision* collision, Moment moment) {
    SceneObject& object = side.Object();
    Rigidbody* body = side.Body();
    TellObject(object, other, collision, moment);
    if (body && &body->Object() != &object) TellObject(body->Object(), other, collision, moment);
}

void ContactList::TellObject(SceneObject& object, Collider& other, const Collision* collision,
                             Moment moment) {
    if (!object.ActiveInHierarchy()) return;
    // By index: a callback may add components.
    for (size_t i = 0; i < object.Components().size(); ++i) {
        Component& component = *object.Components()[i];
        try {
            if (collision) {
                switch (moment) {
                    case Moment::Enter:
                        component.OnCollisionEnter(*collision);
                        break;
                    case Moment::Stay:
                        component.OnCollisionStay(*collision);
                        break;
                    case Moment::Exit:
                        component.OnCollisionExit(*collision);
                        break;
                }
            } else {
                switch (moment) {
                    case Moment::Enter:
                        component.OnTriggerEnter(other);
                        break;
                    case Moment::Stay:
                        component.OnTriggerStay(other);
                        break;
                    case Moment::Exit:
                        component.OnTriggerExit(other);
                        break;
                }
            }
        } catch (...) {
            LogCurrentException(TypeName(typeid(component)) + " in a contact");
        }
    }
}

}  // namespace engine

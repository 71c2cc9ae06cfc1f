#pragma once
#include <cstdint>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <vector>

#include "engine/core/error.h"

namespace engine {

// Base of everything a Ref can point to: scene objects, components, events, and plain objects, for instance
// those that subscribe to events.
class Tracked {
public:
    Tracked() = default;
    Tracked(const Tracked&) {}
    Tracked& operator=(const Tracked&) { return *this; }
    virtual ~Tracked();

    // From now on every reference to this reads as none.
    void Expire();
    bool Expired() const { return expired_; }

protected:
    // For objects that stay in memory after their destruction while a routine or a handler runs in them.
    enum KeptWhilePinned { kKeptWhilePinned };
    explicit Tracked(KeptWhilePinned) : keptWhilePinned_(true) {}
    // Called when the last Pinned on a destroyed object ends. The override frees the memory.
    virtual void OnUnpinned() {}
    int Pins() const { return pins_; }

private:
    template <typename T>
    friend class Ref;
    friend class Pinned;
    uint32_t Slot();

    uint32_t slot_ = 0;  // 0 until a Ref points to this
    int pins_ = 0;
    bool expired_ = false;
    const bool keptWhilePinned_ = false;
};

namespace detail {
// Each object that a Ref points to has a slot. When it is destroyed, the slot's generation number grows, so
// that old references no longer match and the slot can be used again.
struct RefSlots {
    // Never freed: it outlives every static object that still holds references.
    static inline std::vector<uint32_t>& generations = *new std::vector<uint32_t>{0};
    static bool Alive(uint32_t slot, uint32_t generation) { return generations[slot] == generation; }
};
[[noreturn]] void ThrowNone(const std::type_info& type);
}  // namespace detail

// A checked reference that does not own: it reads as none once its target was destroyed, and using it then
// raises an error instead of touching dead memory.
template <typename T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) {
        if (!target || target->Expired()) return;
        target_ = target;
        slot_ = const_cast<std::remove_const_t<T>*>(target)->Tracked::Slot();
        generation_ = detail::RefSlots::generations[slot_];
    }
    template <typename U>
        requires std::is_convertible_v<U*, T*>
    Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Get())) {}

    // The target, or null when there is none any more.
    T* Get() const { return target_ && detail::RefSlots::Alive(slot_, generation_) ? target_ : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        T* target = Get();
        if (!target) detail::ThrowNone(typeid(T));
        return *target;
    }
    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

private:
    T* target_ = nullptr;
    uint32_t slot_ = 0;
    uint32_t generation_ = 0;
};

// Keeps the memory of a component or scene object while code runs in it, even if it is destroyed meanwhile.
// Does nothing for other tracked objects, whose memory belongs to their owners.
class Pinned {
public:
    Pinned() = default;
    explicit Pinned(Tracked* target) : target_(target && target->keptWhilePinned_ ? target : nullptr) {
        if (target_) ++target_->pins_;
    }
    Pinned(const Pinned& other) : Pinned(other.target_) {}
    Pinned(Pinned&& other) noexcept : target_(other.target_) { other.target_ = nullptr; }
    Pinned& operator=(Pinned other) noexcept {
        std::swap(target_, other.target_);
        return *this;
    }
    ~Pinned() {
        if (target_ && --target_->pins_ == 0 && target_->expired_) target_->OnUnpinned();
    }

private:
    Tracked* target_ = nullptr;
};

}  // namespace engine

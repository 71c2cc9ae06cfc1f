#pragma once
#include "engine/core/ref.h"

namespace engine {

// A checked reference to something known by an interface alone, such as "anything that can be hit". It reads
// as none once the object behind the interface was destroyed.
template <typename Interface>
class InterfaceRef {
public:
    InterfaceRef() = default;
    InterfaceRef(std::nullptr_t) {}
    InterfaceRef(Interface* target) : object_(dynamic_cast<Tracked*>(target)), target_(target) {}

    Interface* Get() const { return object_ ? target_ : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }
    Interface* operator->() const { return &**this; }
    Interface& operator*() const {
        if (!object_) detail::ThrowNone(typeid(Interface));
        return *target_;
    }
    friend bool operator==(const InterfaceRef& a, const InterfaceRef& b) { return a.Get() == b.Get(); }
    friend bool operator==(const InterfaceRef& a, const Interface* b) { return a.Get() == b; }

private:
    Ref<Tracked> object_;
    Interface* target_ = nullptr;
};

}  // namespace engine

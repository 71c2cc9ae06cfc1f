#pragma once
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/core/log.h"
#include "engine/core/ref.h"

namespace engine {
namespace detail {
template <typename Method>
struct MethodOwner;
template <typename Owner, typename Result, typename... Args>
struct MethodOwner<Result (Owner::*)(Args...)> {
    using Type = Owner;
};
// The class a method was declared in, so that a handler is the same whichever subclass adds or removes it.
template <auto Method>
using OwnerOf = typename MethodOwner<decltype(Method)>::Type;
}  // namespace detail

// A multicast notification. Handlers run at once, in the order of adding, over the list as it stood when the
// raise began. A handler is known by its object and method, and is removed when its object is destroyed.
//
//     event.Add<&UIHeroesButton::OnWalletChanged>(this);
//     event.Remove<&UIHeroesButton::OnWalletChanged>(this);
//     event.Add<&FreeFunction>();
//     event.Add(owner, [=](int amount) { ... });   // gone with the owner; or removed by the returned number
//
// A component that should hear an event only while it is enabled uses Component::Listen instead.
template <typename... Args>
class Event : public Tracked {
public:
    Event() = default;
    Event(const Event&) = delete;
    Event& operator=(const Event&) = delete;

    template <auto Method>
    void Add(detail::OwnerOf<Method>* owner) {
        Push({owner, owner, &CallMethod<Method>, nullptr, 0});
    }
    template <auto Method>
    void Remove(detail::OwnerOf<Method>* owner) {
        RemoveLast([=](const Handler& h) { return h.object == owner && h.call == &CallMethod<Method>; });
    }
    // However often this is called, the event holds the handler once.
    template <auto Method>
    void AddOnce(detail::OwnerOf<Method>* owner) {
        Remove<Method>(owner);
        Add<Method>(owner);
    }
    template <auto Function>
    void Add() {
        Push({nullptr, nullptr, &CallFunction<Function>, nullptr, 0});
    }
    template <auto Function>
    void Remove() {
        RemoveLast([](const Handler& h) { return h.call == &CallFunction<Function>; });
    }
    // Adds a lambda until its owner is destroyed, or until Remove is called with the returned number.
    int Add(Tracked* owner, std::function<void(Args...)> function) {
        const int number = ++lastNumber_;
        Push({owner, owner, &CallStored, std::make_shared<std::function<void(Args...)>>(std::move(function)),
              number});
        return number;
    }
    void Remove(int number) {
        RemoveLast([=](const Handler& h) { return number != 0 && h.number == number; });
    }
    void Clear() {
        handlers_.reset();
        removed_ = 0;
    }

    void Raise(Args... args) const {
        const std::shared_ptr<std::vector<Handler>> handlers = handlers_;
        if (!handlers) return;
        for (const Handler& handler : *handlers) {
            if (handler.owned && !handler.owner) continue;
            const Pinned running(handler.owner.Get());
            try {
                handler.call(handler, args...);
            } catch (...) {
                LogCurrentException("in an event handler" +
                                    (handler.owner ? " of " + TypeName(typeid(*handler.owner)) : ""));
            }
        }
    }
    void operator()(Args... args) const { Raise(args...); }

    // The number of handlers, without those of destroyed owners.
    int Count() const {
        int count = 0;
        if (handlers_)
            for (const Handler& handler : *handlers_) count += !handler.owned || handler.owner;
        return count;
    }
    bool Empty() const { return Count() == 0; }

private:
    struct Handler {
        Handler(Tracked* owner, void* object, void (*call)(const Handler&, Args...),
                std::shared_ptr<std::function<void(Args...)>> stored, int number)
            : owner(owner),
              owned(owner),
              object(object),
              call(call),
              stored(std::move(stored)),
              number(number) {}
        // A removed handler stays in the list, and is skipped like one whose owner is destroyed.
        static Handler Removed() {
            Handler removed(nullptr, nullptr, nullptr, nullptr, 0);
            removed.owned = true;
            return removed;
        }
        Ref<Tracked> owner;
        bool owned;
        void* object;
        void (*call)(const Handler&, Args...);
        std::shared_ptr<std::function<void(Args...)>> stored;
        int number;
    };

    template <auto Method>
    static void CallMethod(const Handler& handler, Args... args) {
        (static_cast<detail::OwnerOf<Method>*>(handler.object)->*Method)(args...);
    }
    template <auto Function>
    static void CallFunction(const Handler&, Args... args) {
        Function(args...);
    }
    static void CallStored(const Handler& handler, Args... args) { (*handler.stored)(args...); }

    // A raise that is going on keeps the old list; changes go to a copy.
    std::vector<Handler>& Changeable() {
        if (!handlers_) {
            handlers_ = std::make_shared<std::vector<Handler>>();
        } else if (handlers_.use_count() > 1) {
            handlers_ = std::make_shared<std::vector<Handler>>(*handlers_);
        }
        return *handlers_;
    }
    void Push(Handler handler) {
        std::vector<Handler>& handlers = Changeable();
        // Handlers of destroyed owners are dropped here only when the list would grow, so adding stays cheap.
        if (handlers.size() == handlers.capacity()) {
            Sweep(handlers);
            if (handlers.size() * 2 > handlers.capacity()) handlers.reserve(handlers.size() * 2);
        }
        handlers.push_back(std::move(handler));
    }
    void Sweep(std::vector<Handler>& handlers) {
        std::erase_if(handlers, [](const Handler& h) { return h.owned && !h.owner; });
        removed_ = 0;
    }
    template <typename Predicate>
    void RemoveLast(Predicate matches) {
        if (!handlers_) return;
        for (size_t i = handlers_->size(); i-- > 0;) {
            if (!matches((*handlers_)[i])) continue;
            std::vector<Handler>& handlers = Changeable();
            handlers[i] = Handler::Removed();
            if (++removed_ * 2 > handlers.size()) Sweep(handlers);
            return;
        }
    }

    std::shared_ptr<std::vector<Handler>> handlers_;
    size_t removed_ = 0;  // removed handlers that are still in the list
    int lastNumber_ = 0;
};

}  // namespace engine

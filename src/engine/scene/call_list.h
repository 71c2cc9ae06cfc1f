#pragma once
#include <map>
#include <vector>

#include "engine/core/log.h"
#include "engine/scene/callbacks.h"

namespace engine {

// The running components that override one callback, in their order of calling.
class CallList {
public:
    void SetKind(Callback kind) { kind_ = static_cast<int>(kind); }

    void Add(Component& component) {
        std::vector<Component*>& calls = groups_[component.order_];
        component.callIndex_[kind_] = static_cast<int32_t>(calls.size());
        calls.push_back(&component);
    }

    // Leaves a gap, which the next run closes.
    void Remove(Component& component) {
        int32_t& index = component.callIndex_[kind_];
        if (index < 0) return;
        groups_[component.order_][index] = nullptr;
        index = -1;
        gaps_ = true;
    }

    template <typename Call>
    void Run(Call call) {
        if (gaps_) CloseGaps();
        for (auto& [order, calls] : groups_) {
            const size_t count = calls.size();  // components added to `calls` meanwhile wait for the next run
            for (size_t i = 0; i < count; ++i) {
                Component* component = calls[i];
                if (!component || !component->started_) continue;
                try {
                    call(*component);
                } catch (...) {
                    LogCurrentException(TypeName(typeid(*component)));
                }
            }
        }
    }

private:
    void CloseGaps() {
        gaps_ = false;
        for (auto& [order, calls] : groups_) {
            std::erase(calls, nullptr);
            for (size_t i = 0; i < calls.size(); ++i) calls[i]->callIndex_[kind_] = static_cast<int32_t>(i);
        }
    }

    std::map<int, std::vector<Component*>> groups_;
    int kind_ = 0;
    bool gaps_ = false;
};

}  // namespace engine

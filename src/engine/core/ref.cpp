#include "engine/core/ref.h"

#include "engine/core/log.h"

namespace engine {
namespace {
std::vector<uint32_t>& FreeSlots() {
    static auto* slots = new std::vector<uint32_t>;
    return *slots;
}
}  // namespace

void detail::ThrowNone(const std::type_info& type) {
    throw Error("there is no " + TypeName(type) + " here any more");
}

uint32_t Tracked::Slot() {
    if (slot_ != 0) return slot_;
    std::vector<uint32_t>& free = FreeSlots();
    if (free.empty()) {
        slot_ = static_cast<uint32_t>(detail::RefSlots::generations.size());
        detail::RefSlots::generations.push_back(1);
    } else {
        slot_ = free.back();
        free.pop_back();
    }
    return slot_;
}

void Tracked::Expire() {
    expired_ = true;
    if (slot_ == 0) return;
    ++detail::RefSlots::generations[slot_];
    FreeSlots().push_back(slot_);
    slot_ = 0;
}

Tracked::~Tracked() { Expire(); }

}  // namespace engine

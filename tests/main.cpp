#include <gtest/gtest.h>

#include "engine/core/random.h"
#include "support/allocation_counter.h"

constinit thread_local int64_t AllocationCounter::total = 0;

#if !__has_feature(address_sanitizer)
extern "C" void* __libc_malloc(size_t size);
extern "C" void* malloc(size_t size) {
    ++AllocationCounter::total;
    return __libc_malloc(size);
}
#endif

// Each test has the same chances, whatever ran before it.
class SameChances final : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { engine::Random::Seed(1); }
};

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new SameChances);  // which owns it
    return RUN_ALL_TESTS();
}

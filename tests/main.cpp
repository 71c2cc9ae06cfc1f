#include <gtest/gtest.h>

#include <algorithm>
#include <csignal>
#include <cstdio>

#include "engine/core/random.h"
#include "support/allocation_counter.h"

constinit thread_local int64_t AllocationCounter::total = 0;

#if __has_feature(address_sanitizer)
#include <sanitizer/common_interface_defs.h>
#else
extern "C" void* __libc_malloc(size_t size);
extern "C" void* malloc(size_t size) {
    ++AllocationCounter::total;
    return __libc_malloc(size);
}
#endif

// Each test gets the same random numbers, whatever ran before it. --gtest_random_seed=2 gives it others,
// which shows the tests that pass by luck.
class SameChances final : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        engine::Random::Seed(static_cast<uint64_t>(std::max(GTEST_FLAG_GET(random_seed), 1)));
    }
};

// A program that crashes reports none of its tests. This tells at least which one it was.
void NameTheCrashed() {
    if (const testing::TestInfo* test = testing::UnitTest::GetInstance()->current_test_info())
        std::fprintf(stderr, "[ CRASHED  ] %s.%s\n", test->test_suite_name(), test->name());
}

void WatchForCrashes() {
#if __has_feature(address_sanitizer)
    __sanitizer_set_death_callback(NameTheCrashed);
#else
    for (const int fatal : {SIGSEGV, SIGABRT, SIGFPE, SIGBUS})
        std::signal(fatal, [](int signal) {
            NameTheCrashed();
            std::signal(signal, SIG_DFL);
            std::raise(signal);
        });
#endif
}

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new SameChances);  // the list owns it
    WatchForCrashes();
    return RUN_ALL_TESTS();
}

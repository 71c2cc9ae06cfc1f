#include "support/side_by_side.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>
#include <nlohmann/json.hpp>

#include "support/temporary_folder.h"

namespace game {

Tables PlayBesideEachOther(int first, int seeds, int atOnce, const std::function<Tables(uint64_t)>& play) {
    const TemporaryFolder folder;
    const auto file = [&](int seed) { return folder.Path() / (std::to_string(seed) + ".json"); };
    int running = 0;
    const auto awaitOne = [&] {
        int result = 0;
        wait(&result);
        EXPECT_EQ(result, 0) << "a player failed; his report stands above";
        --running;
    };
    std::fflush(stdout);
    std::setvbuf(stdout, nullptr, _IOLBF, 0);  // so that the lines of different processes don't mix
    for (int seed = first; seed < first + seeds; ++seed) {
        if (running == atOnce) awaitOne();
        ++running;
        if (fork() != 0) continue;
        std::ofstream(file(seed)) << nlohmann::json(play(static_cast<uint64_t>(seed)));
        std::fflush(stdout);
        _exit(testing::Test::HasFailure());
    }
    while (running > 0) awaitOne();
    Tables sum;
    for (int seed = first; seed < first + seeds; ++seed) {
        std::ifstream report(file(seed));
        if (report.peek() == EOF) continue;
        for (const auto& [table, rows] : nlohmann::json::parse(report).get<Tables>())
            for (const auto& [row, value] : rows) sum[table][row] += value;
    }
    return sum;
}

}  // namespace game

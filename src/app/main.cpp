#include <cstdio>
#include <exception>

#include "app/game_run.h"

int main(int argc, char** argv) {
    game::RunOptions options;
    try {
        options = game::RunOptions::Parse({argv + 1, argv + argc});
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n%s", error.what(), game::RunOptions::Help());
        return 2;
    }
    if (options.help) {
        std::printf("%s", game::RunOptions::Help());
        return 0;
    }
    return game::RunGame(options);
}

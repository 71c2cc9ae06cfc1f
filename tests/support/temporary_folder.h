#pragma once
#include <stdlib.h>

#include <filesystem>

// A folder of its own for each test that writes files; gone when the test ends.
class TemporaryFolder {
public:
    TemporaryFolder() {
        // In memory where there is such a place, as tests write durably and often.
        const std::filesystem::path memory = "/dev/shm";
        const auto parent = exists(memory) ? memory : std::filesystem::temp_directory_path();
        std::string name = (parent / "game-test-XXXXXX").string();
        path_ = mkdtemp(name.data());
    }
    ~TemporaryFolder() { std::filesystem::remove_all(path_); }
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

    const std::filesystem::path& Path() const { return path_; }
    std::filesystem::path operator/(const std::string& name) const { return path_ / name; }

private:
    std::filesystem::path path_;
};

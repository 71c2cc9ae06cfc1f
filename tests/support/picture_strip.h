#pragma once
#include <string>

namespace game {

// STRIP_PICTURES names a folder: it gets pictures of what a test shows, wherever the test asks for one.
// STRIP_SIZE is their size, such as 540x1260.
class PictureStrip {
public:
    PictureStrip();
    void Take(const std::string& name);

private:
    int number_ = 0;
};

}  // namespace game

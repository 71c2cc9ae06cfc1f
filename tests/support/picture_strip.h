#pragma once
#include <string>

namespace game {

// Saves a picture of what a test shows, wherever the test asks for one, to the folder that STRIP_PICTURES
// names. Without that variable it does nothing. STRIP_SIZE is the pictures' size, such as 540x1260.
class PictureStrip {
public:
    PictureStrip();
    void Take(const std::string& name);

private:
    int number_ = 0;
};

}  // namespace game

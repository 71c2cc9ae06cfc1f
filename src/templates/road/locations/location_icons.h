#pragma once

namespace game {

// Adds pictures of the locations to the icons: "location_office" and the like.
void RegisterLocationIcons();

}  // namespace game

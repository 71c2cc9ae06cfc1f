#pragma once
#include <string>

namespace game {

// For how many days an offer in the tower event's hub runs that began at `startDate`. It ends with the event
// at the latest, and its countdown must not promise more.
float DaysOfTowerOffer(const std::string& startDate, float days);

}  // namespace game

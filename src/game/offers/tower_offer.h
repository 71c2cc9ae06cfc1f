#pragma once
#include <string>

namespace game {

// For how many days an offer in the tower event's hub runs that began at `startDate`: its usual `days`, or
// fewer if the event ends earlier, as the offer's countdown must not promise more.
float DaysOfTowerOffer(const std::string& startDate, float days);

}  // namespace game

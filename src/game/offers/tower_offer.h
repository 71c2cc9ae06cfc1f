#pragma once
#include <string>

namespace game {

// For how many days an offer in the tower event's hub runs, which began at that date: it goes with the event,
// and its countdown shall promise no more.
float DaysOfTowerOffer(const std::string& startDate, float days);

}  // namespace game

#pragma once

#include <string>

namespace Morvik {

class IPrice;

// What to tell a player to whom this price has given no advert: how long he has to wait for the next one. If
// that isn't the reason, it is the other text.
std::string AdvertRefusal(IPrice* price, const std::string& otherwise = "");

}  // namespace Morvik

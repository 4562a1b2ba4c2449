// Pictures for any number of cards, each seen for the first time.
#pragma once

#include <string>

// The address of one file, written differently for each number.
inline std::string CardPictureNumber(int number) {
    std::string address = "pictures/character/";
    for (; number > 0; number /= 2) address += number % 2 ? "./" : "/";
    return address + "c001_icon";
}

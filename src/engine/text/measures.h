#pragma once

#include <string>

/// How Americans measure people.
namespace engine
{
/// "6′ 0″".
std::string InFeet(int centimetres);
/// "174 lb".
std::string InPounds(int kilograms);
}

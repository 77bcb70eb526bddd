#pragma once

#include <string>

// Copies the game's package and adds to its content, until there is so many times as much: archives that
// nobody asks for, and rows and texts that lie between those that somebody does.
void CopyPackage(const std::string& from, const std::string& to, int times);

#pragma once
#include <filesystem>

class Session;

// Lets the game run and joins pictures of what happens around an enemy into one, `seconds` apart. After his
// end they stay at his last place.
void FilmEnemy(Session& session, const std::filesystem::path& path, int pictures, float seconds);

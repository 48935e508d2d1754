/*
 * Cuts a square around an enemy out of each picture that the session takes, and lays the squares
 * side by side, six in a row, in one PNG. The place where he was last seen is kept between
 * pictures, so the view stays there when he is gone.
 */
#include "Film.h"

#include <algorithm>

#include "Session.h"
#include "enemies/EnemyView.h"
#include "engine/core/Numbers.h"
#include "engine/render/Png.h"
#include "engine/scene/SceneSystem.h"
#include "level/LevelSceneView.h"

namespace {

constexpr int MostInARow = 6;

template <class T>
T* FindFirst() {
    std::vector<T*> found;
    engine::SceneSystem::Get().Root().GetComponentsInChildren(found);
    return found.empty() ? nullptr : found.front();
}

void Copy(const engine::Image& from, glm::ivec2 corner, int side, engine::Image& to, glm::ivec2 place) {
    for (int row = 0; row < side; ++row) {
        // Pixels take 4 bytes and lie row by row. Both squares must lie wholly inside their
        // images, as nothing is checked here.
        const auto* line = from.pixels.data() + 4 * ((corner.y + row) * from.width + corner.x);
        std::copy_n(line, 4 * side, to.pixels.data() + 4 * ((place.y + row) * to.width + place.x));
    }
}

}  // namespace

void FilmEnemy(Session& session, const std::filesystem::path& path, int pictures, float seconds) {
    engine::Image film;
    glm::vec3 place{0};
    int side = 0, taken = 0;
    session.TakePictures(pictures, engine::Round(seconds / Session::FrameTime), [&](const auto& picture) {
        if (film.pixels.empty()) {
            // The size is known only with the first picture. For 8 pictures of 1280 x 720 the side
            // is 360 and the film 2160 x 720, two rows, the second one partly empty.
            side = std::min(picture.width, picture.height) / 2;
            film.width = side * std::min(pictures, MostInARow);
            film.height = side * ((pictures + MostInARow - 1) / MostInARow);
            film.pixels.resize(4ul * film.width * film.height);
        }
        if (const auto* enemy = FindFirst<game::EnemyView>()) {
            if (enemy->Owner().Position().y > -1) place = enemy->Owner().Position();  // else he is hidden
        }
        const auto* scene = FindFirst<game::LevelSceneView>();
        if (!scene) throw engine::GameError("there is no room to be filmed");
        const glm::ivec2 middle(scene->MainCamera->WorldToScreen(place));
        // Near an edge the square is pushed back inside: with a side of 360 and the enemy at x =
        // 100, it begins at 0 instead of -80.
        const glm::ivec2 corner =
            glm::clamp(middle - side / 2, glm::ivec2(0), glm::ivec2(picture.width, picture.height) - side);
        Copy(picture, corner, side, film, side * glm::ivec2(taken % MostInARow, taken / MostInARow));
        ++taken;
    });
    engine::WritePng(path, film);
}

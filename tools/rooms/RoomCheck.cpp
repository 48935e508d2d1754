/*
 * Builds a room from its layout and gathers what is wrong with it as a list of texts. Check loads
 * and spawns the room, then floods the free cells from the hero's place, measures the gaps along
 * the border and looks at the single places. The order matters: the map comes from building, and
 * the later checks of places read the cells that the flood has reached. Errors logged meanwhile
 * become faults too, and faults in loading or building end the check early, as the rest would have
 * nothing sound to work on.
 */
#include "RoomCheck.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <set>

#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "enemies/EnemyView.h"
#include "engine/core/Log.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneSystem.h"
#include "engine/scene/Template.h"
#include "level/layout/LevelObjectsConfig.h"
#include "level/layout/RoomPicture.h"
#include "level/triggers/LevelGatesView.h"

using namespace game;

namespace {

// Measured straight, not in steps: 4 across and 2 up is 4.47 and too near, 4 and 3 is 5 and far
// enough.
constexpr float FairDistance = 4.5f;  // cells between the hero and an enemy at the start
constexpr std::size_t EnemiesInFight = 8;

struct Walker {
    std::string Name;
    float Room = 0;  // metres that he needs between the border and a wall
};

// The border keeps him away by what one sees of him, a wall only by his body.
float RoomFor(const configuration::EnemiesTable::Enemy& row) {
    const std::string path = "templates/Enemies/" + configuration::RowKey(row.View);
    const auto figure = engine::Resources::Current().Load<engine::Template>(path)->Instantiate();
    const auto& view = *figure->GetComponent<EnemyView>();
    // The way he needs is the hit radius on the border's side plus the scaled body radius on the
    // wall's: 0.8 + 0.5 * 1.2 = 1.4.
    const float room = view.HitRadius() + view.CharacterController->Radius * figure->LossyScale().x;
    // The figure was made only to be measured and mustn't stay in the scene.
    figure->Destroy();
    return room;
}

// Who goes to the hero around walls and needs most room, of all who ever fight here.
Walker FindWidest(const std::string& room, const configuration::LogicalConfiguration& rules) {
    const auto& enemies = rules.Enemies;
    // Ghosts and flyers are left out whatever their movement. Of the others, one entry that walks
    // to the player is enough.
    const auto seeksWays = [&](const configuration::EnemiesTable::Enemy& row) {
        using enum configuration::EnemyType;
        return row.Type != Ghost && row.Type != Flying &&
               std::ranges::any_of(row.Movement.Entries, [&](const auto& entry) {
                   const auto* movement = enemies.Movements.Find(configuration::RowKey(entry.Value));
                   return movement && movement->Archetype == "WalkToPlayer";
               });
    };
    Walker widest;
    const auto look = [&](const auto& groups) {
        for (const auto& group : groups) {
            for (const std::string& name : group.Enemies) {
                const auto* row = enemies.Enemies.Find(configuration::RowKey(name));
                if (!row || !seeksWays(*row)) continue;
                // Measured last, since it instantiates the figure. Of equals the first one stays.
                if (const float needs = RoomFor(*row); needs > widest.Room) widest = {row->Name, needs};
            }
        }
    };
    for (const auto& [key, level] : rules.Raids.Levels) {
        const std::string& layout = level.LevelObjectsConfig;
        // Compares what follows the first slash; without a slash npos + 1 is 0 and the whole text
        // counts.
        if (layout.substr(layout.find('/') + 1) != room) continue;  // in whatever tiles
        look(level.Spawns);
        look(level.WaveSpawns);
    }
    // If nobody fits, Room stays 0 and no gap is too narrow.
    return widest;
}

// For one room and one call of Check, as faults and reached cells add up. The log handler keeps
// `this`, so the object must stay where it was made.
class RoomCheck {
public:
    RoomCheck(const std::string& name, const configuration::LogicalConfiguration& rules)
        : _name(name),
          _rules(rules),
          _file("layouts/" + name + ".txt"),
          _logged(engine::Log::Captured().Connect([this](const engine::LogEntry& entry) {
              if (entry.level >= engine::LogLevel::Error) _faults.push_back(entry.text);
          })) {}

    std::vector<std::string> Check() {
        const auto& resources = engine::Resources::Current();
        _room = engine::Resources::Current().Load<LevelObjectsConfig>("layouts/" + _name);
        // The loader has logged why the room can't be used, and `_room` mustn't be touched then.
        if (!_faults.empty()) return _faults;
        // The same file once more as a picture, which gives faults their place in the text.
        _picture.emplace(_file, resources.Folder().Read(_file));
        Build();
        if (!_faults.empty()) return _faults;
        CheckReach();
        CheckGaps();
        CheckPlaces();
        return _faults;
    }

private:
    void Fault(IntCoord cell, const std::string& text) {
        // The error is made only for its text and isn't thrown.
        _faults.push_back(_picture->Error(cell, text).what());
    }

    void Build() {
        const auto root = engine::SceneObject::Create("Room");
        int gates = 0;
        LevelObjectsConfig::Handlers handlers;
        handlers.Gate = [&](engine::SceneObject& gate) {
            gates += gate.GetComponent<LevelGatesView>() != nullptr;
        };
        handlers.Merchant = [&](const glm::vec3& position) {
            _merchant = _room->LevelSetObjectsConfig->PositionToCellCoord(position);
        };
        // The map is kept for the later checks; the spawned objects are needed only while the
        // handlers run.
        _map = _room->SpawnLevelObjects(*root, handlers);
        root->Destroy();
        engine::SceneSystem::Get().FinishDestroyed();
        if (gates != 1) Fault(_picture->Find('G'), "the tile set's gate has no LevelGatesView");
    }

    // Cells outside the map count as closed, which ends both the flood and the measuring of gaps.
    // Contains has to come first, as it guards the index.
    bool IsOpen(IntCoord cell) const {
        return _map.Contains(cell) && IsFree(_map.Cells[std::size_t(_map.CoordToIdx(cell))].Kind);
    }

    void CheckReach() {
        std::vector<IntCoord> next{_room->PlayerPoint};
        while (!next.empty()) {
            const IntCoord cell = next.back();
            next.pop_back();
            // Closed cells are dropped before they are noted, so `_reached` holds open ones only.
            // emplace tells whether the cell is new, without which the flood would never end.
            if (!IsOpen(cell) || !_reached.emplace(cell.X, cell.Y).second) continue;
            // No diagonal steps: two walls touching at their corners close the way.
            for (const auto& [x, y] : {std::pair(1, 0), {-1, 0}, {0, 1}, {0, -1}})
                next.push_back({cell.X + x, cell.Y + y});
        }
        for (std::size_t i = 0; i < _map.Cells.size(); ++i) {
            const IntCoord cell = _map.IndexToCoord(int(i));
            if (IsOpen(cell) && !IsReached(cell))
                return Fault(cell, "nobody can get here, but enemies may be put here");
        }
    }

    // Between the border and what stands near it.
    void CheckGaps() {
        const Walker widest = FindWidest(_name, _rules);
        const IntCoord from = _picture->Min(), to = _picture->Max();
        // `inwards` points from the border into the room. `away` goes along it, `along` beside the
        // border: with inwards (0, 1), isOpen(2, 1) looks at the cell 1 across and 2 up in the
        // coordinates.
        const auto check = [&](IntCoord cell, IntCoord inwards) {
            const auto isOpen = [&](int away, int along) {
                return IsOpen({cell.X + away * inwards.X + along * inwards.Y,
                               cell.Y + away * inwards.Y + along * inwards.X});
            };
            int width = 0;
            while (isOpen(width, 0)) ++width;
            // Only where the border cells on both sides are open too does somebody pass here;
            // corners and niches don't count.
            const bool isWayThrough = width > 0 && isOpen(0, -1) && isOpen(0, 1);
            // Takes a cell as a metre. Who needs 1.4 is stopped by a gap of 1 cell, and the
            // message allows ceil(1.4) = 2.
            if (isWayThrough && float(width) < widest.Room)
                Fault(cell, widest.Name + " can't get through here; allowed: gaps of " +
                                std::to_string(int(std::ceil(widest.Room))) + " cells beside the border");
        };
        for (int y = from.Y; y <= to.Y; ++y) {
            check({from.X, y}, {1, 0});
            check({to.X, y}, {-1, 0});
        }
        for (int x = from.X; x <= to.X; ++x) {
            check({x, from.Y}, {0, 1});
            check({x, to.Y}, {0, -1});
        }
    }

    bool IsReached(IntCoord cell) const { return _reached.contains({cell.X, cell.Y}); }

    void CheckPlaces() {
        // The middle column is 0, so 11 cells go from -5 to 5, while 10 would go from -5 to 4.
        if (_picture->Max().X != -_picture->Min().X)
            Fault(_picture->Min(), "the room's width is even; allowed: 11 or 9");
        if (!IsReached(_merchant))
            Fault(_merchant, "left of the gate the merchant stands; allowed: a free cell");
        if (!IsReached(_room->DevilPoint)) Fault(_room->DevilPoint, "the angel can't be reached");
        for (const IntCoord cell : _room->SpawnPoints) {
            if (!IsReached(cell)) Fault(cell, "this enemy can't be reached");
            const float distance =
                std::hypot(float(cell.X - _room->PlayerPoint.X), float(cell.Y - _room->PlayerPoint.Y));
            if (distance < FairDistance)
                Fault(cell, "this enemy begins next to the hero; allowed: 4.5 cells away");
        }
        // A digit at the end of the name marks a room for fights. The cast is needed because
        // isdigit is undefined for negative chars.
        const bool fight = std::isdigit(static_cast<unsigned char>(_name.back()));
        if (fight && _room->SpawnPoints.size() != EnemiesInFight)
            Fault(_room->PlayerPoint, "the room has " + std::to_string(_room->SpawnPoints.size()) +
                                          " places for enemies; allowed: 8 in a room for fights");
        for (const IntCoordSegment& saw : _room->Saws) {
            // From Begin to End x counts up and y counts down, both ends included: (-2, 3) to (2,
            // 3) checks five cells.
            for (int x = saw.Begin.X; x <= saw.End.X; ++x) {
                for (int y = saw.Begin.Y; y >= saw.End.Y; --y) {
                    if (!IsOpen({x, y})) Fault({x, y}, "a saw runs into this");
                }
            }
        }
    }

    const std::string _name;
    // Only a reference, so the rules must outlive the check.
    const configuration::LogicalConfiguration& _rules;
    const std::string _file;
    std::vector<std::string> _faults;
    // Declared after `_faults`, so it is made later and gone earlier than the list its handler
    // writes to.
    engine::Connection _logged;
    std::shared_ptr<const LevelObjectsConfig> _room;
    LevelObjectsMap _map;
    std::optional<RoomPicture> _picture;
    IntCoord _merchant;
    std::set<std::pair<int, int>> _reached;
};

}  // namespace

std::vector<std::string> CheckRoom(const std::string& name,
                                   const configuration::LogicalConfiguration& rules) {
    return RoomCheck(name, rules).Check();
}

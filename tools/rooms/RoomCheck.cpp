#include "RoomCheck.h"

#include <cctype>
#include <cmath>
#include <set>

#include "engine/core/Log.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneSystem.h"
#include "level/layout/LevelObjectsConfig.h"
#include "level/layout/RoomPicture.h"
#include "level/triggers/LevelGatesView.h"

using namespace game;

namespace {

constexpr float FairDistance = 4.5f;  // cells between the hero and an enemy at the start
constexpr std::size_t EnemiesInFight = 8;

class RoomCheck {
public:
    explicit RoomCheck(const std::string& name)
        : _name(name),
          _file("layouts/" + name + ".txt"),
          _logged(engine::Log::Captured().Connect([this](const engine::LogEntry& entry) {
              if (entry.level >= engine::LogLevel::Error) _faults.push_back(entry.text);
          })) {}

    std::vector<std::string> Check() {
        const auto& resources = engine::Resources::Current();
        _room = engine::Resources::Current().Load<LevelObjectsConfig>("layouts/" + _name);
        if (!_faults.empty()) return _faults;
        _picture.emplace(_file, resources.Folder().Read(_file));
        Build();
        if (!_faults.empty()) return _faults;
        CheckReach();
        CheckPlaces();
        return _faults;
    }

private:
    void Fault(IntCoord cell, const std::string& text) {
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
        _room->SpawnLevelObjects(*root, handlers);
        root->Destroy();
        engine::SceneSystem::Get().FinishDestroyed();
        if (gates != 1) Fault(_picture->Find('G'), "the tile set's gate has no LevelGatesView");
    }

    bool IsOpen(IntCoord cell) const {
        return _room->Map.Contains(cell) &&
               IsFree(_room->Map.Cells[std::size_t(_room->Map.CoordToIdx(cell))].Kind);
    }

    void CheckReach() {
        std::vector<IntCoord> next{_room->PlayerPoint};
        while (!next.empty()) {
            const IntCoord cell = next.back();
            next.pop_back();
            if (!IsOpen(cell) || !_reached.emplace(cell.X, cell.Y).second) continue;
            for (const auto& [x, y] : {std::pair(1, 0), {-1, 0}, {0, 1}, {0, -1}})
                next.push_back({cell.X + x, cell.Y + y});
        }
        for (std::size_t i = 0; i < _room->Map.Cells.size(); ++i) {
            const IntCoord cell = _room->Map.IndexToCoord(int(i));
            if (IsOpen(cell) && !IsReached(cell))
                return Fault(cell, "nobody can get here, but enemies may be put here");
        }
    }

    bool IsReached(IntCoord cell) const { return _reached.contains({cell.X, cell.Y}); }

    void CheckPlaces() {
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
        const bool fight = std::isdigit(static_cast<unsigned char>(_name.back()));
        if (fight && _room->SpawnPoints.size() != EnemiesInFight)
            Fault(_room->PlayerPoint, "the room has " + std::to_string(_room->SpawnPoints.size()) +
                                          " places for enemies; allowed: 8 in a room for fights");
        for (const IntCoordSegment& saw : _room->Saws) {
            for (int x = saw.Begin.X; x <= saw.End.X; ++x) {
                for (int y = saw.Begin.Y; y >= saw.End.Y; --y) {
                    if (!IsOpen({x, y})) Fault({x, y}, "a saw runs into this");
                }
            }
        }
    }

    const std::string _name, _file;
    std::vector<std::string> _faults;
    engine::Connection _logged;
    std::shared_ptr<const LevelObjectsConfig> _room;
    std::optional<RoomPicture> _picture;
    IntCoord _merchant;
    std::set<std::pair<int, int>> _reached;
};

}  // namespace

std::vector<std::string> CheckRoom(const std::string& name) { return RoomCheck(name).Check(); }

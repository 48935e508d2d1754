/*
 * Writes small XML files into a temporary folder, loads them as templates and inspects the objects
 * they make. The fixture registers three test components, the element note and a file of parts,
 * and gathers log entries, so a test can check both the objects and the faults that were told.
 * Each text passed to Load gets a file name of its own, file1 onwards, which the error texts
 * repeat. Components get their attributes and links to other objects before their first hook runs.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "engine/core/Describe.h"
#include "engine/core/Log.h"
#include "engine/physics/Layers.h"
#include "engine/scene/Frame.h"
#include "engine/scene/HandleInfo.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/storage/TemporaryFolder.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
namespace fs = std::filesystem;

namespace template_tests {

// Stands for a widget: private members with setters.
class Note : public Component {
public:
    const std::string& Text() const { return _text; }
    void SetText(std::string_view text) { _text = text; }
    void SetColour(const glm::vec4& colour) { this->colour = colour; }
    glm::vec4 colour{0};

private:
    std::string _text;
};

struct Speeds {
    float Move = 1;
    double Jump = 1;
};
DESCRIBE(Speeds, Move, Jump)

class Board : public Component {
public:
    Handle<Note> _title;
    Handle<SceneObject> Badge;
    Handle<Note> Extra;
    std::vector<Handle<Note>> Rows;
    Speeds Tempo;
    int32_t Count = 0;
    bool complete = false;

private:
    // Taken in the first hook, so it records whether the links were already filled by then.
    void OnCreated() override { complete = _title && !Rows.empty(); }
};
// The XML finds these members without regard to the leading underscore or the case of the first
// letter: _title is set by the attribute title or by an object named Title. NOTE marks Extra as
// one whose absence is not reported.
DESCRIBE(Board, _title, Badge, NOTE(Extra, "optional"), Rows, Tempo, Count)

// Stands for a figure: wants objects below its own.
class Puppet : public Component {
public:
    // An index of -1 hangs a limb on the component's own object; 0 is the place of Arm in this
    // list, so Hand ends up at 1 + 2 = 3 along x.
    std::vector<ChildObject> Limbs() const {
        return {{"Arm", -1, {1, 0, 0}, {1, 0, 0, 0}},
                {"Leg", -1, {}, {1, 0, 0, 0}},
                {"Hand", 0, {2, 0, 0}, {1, 0, 0, 0}}};
    }
};

class TemplateTest : public testing::Test {
protected:
    TemplateTest() {
        ComponentTypes::Add<Note>("Note")
            .Attribute("text", &Note::SetText)
            .Attribute("colour", &Note::SetColour);
        ComponentTypes::Add<Board>("Board");
        ComponentTypes::Add<Puppet>("Puppet").Children(&Puppet::Limbs);
        ComponentTypes::AddElement("note", {"Note"});
        Layers::SetNames({"", "", "", "", "", "", "", "Wall"});
        // In card, cost and look are parameters with defaults that a use may override; {0} names
        // no parameter and stays in the text. The slot receives what stands inside the use.
        Write("parts/kit.xml", R"(<parts>
            <style name="red" colour="#ff0000"/>
            <part name="card" cost="0" look="red">
                <note text="{cost} gems {0}" style="{look}"><object name="Frame"><slot/></object></note>
            </part>
            <part name="dear-card"><use part="card" cost="99"/></part>
        </parts>)");
    }

    void Write(const std::string& name, const std::string& text) {
        fs::create_directories((_folder.Path() / name).parent_path());
        std::ofstream(_folder.Path() / name) << text;
    }
    std::shared_ptr<const Template> Load(const std::string& text) {
        const std::string name = "file" + std::to_string(++_files);
        Write(name + ".xml", text);
        return _resources.Load<Template>(name);
    }

    const TemporaryFolder _folder;
    Frame _frame;
    Resources _resources{ContentFolder(_folder.Path())};
    int _files = 0;
    // Declared before _log, whose listener writes into it, so it is still there until the
    // connection has ended.
    std::vector<std::string> _errors;
    Connection _log =
        Log::Captured().Connect([this](const LogEntry& entry) { _errors.push_back(entry.text); });
};

// Deep holds a Title one level further down, which must lose to the direct child. The empty object
// in Rows has no Note and is passed over, so two rows remain.
constexpr const char* boardXml = R"(<object name="Board" layer="Wall" scale="2">
    <Board count="3" tempo.jump="2.5"/>
    <object name="Deep"><note name="Title" text="wrong"/></object>
    <note name="Title" text="Hello"/>
    <object name="Badge" active="false" position="1 2 3"/>
    <object name="Rows"><note text="a"/><object/><note text="b"/></object>
</object>)";

TEST_F(TemplateTest, FillsComponentsAndTheirLinksBeforeTheFirstHook) {
    const auto board = Load(boardXml);
    ASSERT_TRUE(board);
    for (int i = 0; i < 2; ++i) {
        auto made = board->Instantiate(nullptr, Placement{{5, 0, 0}});
        const auto* view = made->GetComponent<Board>();
        EXPECT_TRUE(view->complete);
        EXPECT_EQ(view->_title->Text(), "Hello");
        EXPECT_EQ(view->_title->Owner().Parent(), made.Get());
        EXPECT_EQ(view->Rows.size(), 2u);
        EXPECT_EQ(view->Count, 3);
        EXPECT_EQ(view->Tempo.Jump, 2.5);
        EXPECT_FALSE(view->Extra);
        EXPECT_FALSE(view->Badge->ActiveSelf());
        EXPECT_EQ(view->Badge->Layer(), 7);
        // The board's scale of 2 applies to the local place: 5 + 2 * 1 = 7, 2 * 2 = 4, 2 * 3 = 6.
        EXPECT_EQ(view->Badge->Position(), glm::vec3(7, 4, 6));
    }
    EXPECT_THAT(_errors, IsEmpty());
}

TEST_F(TemplateTest, LinksReachWhatAComponentWantsBelowItsObject) {
    const auto made = Load(R"(<object>
        <Board title="." badge="Hand"/><Note/><object name="Rows"><note/></object>
        <object name="Figure"><Puppet/></object>
    </object>)")
                          ->Instantiate();
    const auto badge = made->GetComponent<Board>()->Badge;
    ASSERT_TRUE(badge);
    EXPECT_EQ(badge->Position(), glm::vec3(3, 0, 0));
    EXPECT_EQ(badge.Get(), made->Find("Figure/Arm/Hand"));
    EXPECT_THAT(_errors, IsEmpty());
}

TEST_F(TemplateTest, PartsTakeParametersStylesAndContent) {
    // The part dear-card passes cost 99 on to card. A colour given on the use wins over the red of
    // the style, and set reaches an object inside the part.
    const auto made = Load(R"(<object>
        <use part="card" name="Cheap" cost="5"><note name="Inside"/></use>
        <use part="dear-card" name="Dear" colour="0 1 0 1"><set object="Frame" scale="3"/></use>
    </object>)")
                          ->Instantiate();
    auto* cheap = made->Find("Cheap");
    EXPECT_EQ(cheap->GetComponent<Note>()->Text(), "5 gems {0}");
    EXPECT_EQ(cheap->GetComponent<Note>()->colour, glm::vec4(1, 0, 0, 1));
    EXPECT_TRUE(cheap->Find("Frame/Inside"));
    auto* dear = made->Find("Dear");
    EXPECT_EQ(dear->GetComponent<Note>()->Text(), "99 gems {0}");
    EXPECT_EQ(dear->GetComponent<Note>()->colour, glm::vec4(0, 1, 0, 1));
    EXPECT_EQ(dear->Find("Frame")->LocalScale().x, 3);
    EXPECT_THAT(_errors, IsEmpty());
}

TEST_F(TemplateTest, ReportsAllFaultsTogetherWithTheirPlacesAndUsesTheRest) {
    const auto made = Load(
                          "<object>\n"
                          "  <Board count=\"many\" badge=\"No/Where\"/>\n"
                          "  <note colr=\"1\" text=\"fine\"/>\n"
                          "  <banana/> <use part=\"pear\"/> <note style=\"plum\"/>\n"
                          "</object>")
                          ->Instantiate();
    ASSERT_EQ(_errors.size(), 1u);
    for (auto part : {"file1.xml:2:4: count: \"many\" is no", "2:4: the Board misses an object \"No/Where\"",
                      "2:4: the Board misses an object \"_title\" with a Note",
                      "2:4: the Board misses an object \"Rows\"", "3:4: there is no attribute \"colr\"",
                      "4:4: there is no element <banana>", "4:14: there is no part \"pear\"",
                      "there is no style \"plum\""}) {
        EXPECT_THAT(_errors[0], HasSubstr(part));
    }
    EXPECT_THAT(_errors[0], testing::Not(HasSubstr("Extra")));
    EXPECT_TRUE(made->Find("Missing: banana"));
    EXPECT_EQ(made->GetComponentInChildren<Note>()->Text(), "fine");
}

TEST_F(TemplateTest, ABrokenFileGivesOneLineAndAStandIn) {
    // The note is never closed. Load still gives a template for such a file, in contrast to the
    // names further down, which give none.
    const auto broken = Load("<object>\n  <note></object>");
    ASSERT_TRUE(broken);
    EXPECT_THAT(_errors, ElementsAre(HasSubstr("file1.xml:2:")));
    EXPECT_EQ(broken->Instantiate()->Name(), "Missing: file1");
    EXPECT_FALSE(_resources.Load<Template>("nowhere"));
    EXPECT_FALSE(_resources.Load<Template>("../secret"));
    EXPECT_FALSE(_resources.Load<Template>("../secret"));
    EXPECT_EQ(_errors.size(), 3u);  // a failure is told once
}

TEST_F(TemplateTest, WhatIsMissingIsItselfTheStandIn) {
    Write("parts/missing.xml", R"(<parts><part name="missing-object"><note text="?"/></part></parts>)");
    const auto made = Load("<object><banana/></object>")->Instantiate();
    EXPECT_EQ(made->Find("Missing: banana")->GetComponent<Note>()->Text(), "?");
}

TEST_F(TemplateTest, PrototypesSleepAndCopiesAreAsAuthored) {
    const auto board = Load(boardXml);
    SceneObject& prototype = board->Prototype();
    // The prototype stays inactive, and complete is still false since OnCreated has not set it.
    EXPECT_FALSE(prototype.GetComponent<Board>()->complete);
    EXPECT_FALSE(prototype.ActiveInHierarchy());
    auto first = Template::Copy(prototype);
    auto* row = first->Find("Rows")->Children()[0]->GetComponent<Note>();
    row->SetText("changed");
    // Goes back to the text in the file, not to the row's changed state. Rows already holds three
    // children, the empty object among them, so the copy gets index 3.
    auto copy = Template::Copy(row->Owner(), first->Find("Rows"));
    EXPECT_EQ(copy->GetComponent<Note>()->Text(), "a");
    EXPECT_EQ(copy->SiblingIndex(), 3);
    // An object made by code has no authored form to go back to, so copying it throws.
    EXPECT_THROW(Template::Copy(*SceneObject::Create("by code")), GameError);
}

TEST_F(TemplateTest, APartThatContainsItselfEnds) {
    Write("parts/loop.xml", R"(<parts><part name="loop"><use part="loop"/></part></parts>)");
    // The endless nesting is cut off with one error, and an object still comes out.
    EXPECT_TRUE(Load(R"(<use part="loop"/>)")->Instantiate());
    EXPECT_THAT(_errors, ElementsAre(HasSubstr("contains itself")));
}

}  // namespace template_tests

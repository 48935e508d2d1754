/*
 * Runs Platform's services in a test and plays the outside world through its Desktop object, which
 * decides how purchases and ads turn out and keeps a list of calls. The fixture owns a Frame, a
 * Platform built on that frame, and a temporary folder chosen as the app's folder. Start()
 * rebuilds the first two but leaves the folder, so a test can tell what outlives a restart.
 * Requests are answered later, not from within the call, so the tests step frames with Run()
 * before they look at what the callbacks recorded.
 */
#include <gmock/gmock.h>

#include <atomic>
#include <map>
#include <optional>
#include <set>
#include <thread>

#include "engine/audio/SilentAudioDevice.h"
#include "engine/core/Log.h"
#include "engine/core/SecondsPerDay.h"
#include "engine/scene/Frame.h"
#include "engine/services/Platform.h"
#include "engine/storage/AppFolder.h"
#include "engine/storage/TemporaryFolder.h"

namespace engine {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

// Answers every question with the same button.
class Presser : public IModalPresenter {
public:
    explicit Presser(int button) : _button(button) {}
    void Show(const Modal& modal, Callback<void(int)> closed) override {
        shown = modal;
        // The answer is queued, so `closed` runs after Show() has returned. The button is copied
        // into the lambda, which therefore doesn't depend on this presenter when it runs.
        Platform::Current().Desktop.Later([closed, button = _button] { closed(button); });
    }
    Modal shown;

private:
    int _button;
};

class PlatformTest : public testing::Test {
protected:
    PlatformTest() {
        AppFolder::Choose(_folder.Path());
        Start();
    }
    // The platform goes while its folder is still chosen, and the choice is undone before
    // `_folder` is destroyed and deletes the folder.
    ~PlatformTest() override {
        _platform.reset();
        AppFolder::Choose({});
    }

    // Ends the game and starts it again.
    void Start() {
        // The platform was built on `*_frame`, so it has to go first. `_store` and `_transactions`
        // are left alone: they are the test's memory across restarts.
        _platform.reset();
        _frame.reset();
        _frame.emplace();
        _platform.emplace(*_frame, std::make_unique<SilentAudioDevice>());
    }
    void Run(int frames, float seconds = 0.1f) {
        while (frames-- > 0) _frame->Step(seconds);
    }

    void OpenStore() {
        // The lambdas write into the fixture, so what arrives in any later frame lands in `_store`
        // as well. The frame at the end lets waiting purchases be delivered before the caller
        // looks.
        StoreListener listener;
        listener.purchased = [this](const StorePurchase& bought) {
            _store.push_back("bought " + bought.productId);
            // A set keeps a transaction that is told again as one entry, so its size counts
            // payments rather than deliveries.
            _transactions[bought.productId].insert(bought.transactionId);
        };
        listener.failed = [this](const std::string& id, PurchaseFailure reason) {
            _store.push_back("failed " + id + " " + ToText(reason));
        };
        _platform->Store->Open({"gems", "pass"}, listener);
        Run(1);
    }
    // Confirms all transactions heard of for the product, also those from before a restart. For a
    // product never bought the loop has nothing to do.
    void Confirm(const std::string& id) {
        for (const auto& transaction : _transactions[id]) _platform->Store->Confirm(transaction);
    }
    // Expects `_store` to be empty beforehand: entries left from an earlier step would fail the
    // check for an early answer. The result is moved out, which leaves the list empty for the next
    // purchase.
    std::vector<std::string> Purchase(const std::string& id) {
        _platform->Store->Purchase(id);
        EXPECT_THAT(_store, IsEmpty()) << "answered from within the call";
        Run(3);
        return std::exchange(_store, {});
    }

    TemporaryFolder _folder;
    std::optional<Frame> _frame;
    std::optional<Platform> _platform;
    std::vector<std::string> _store;
    std::map<std::string, std::set<std::string>> _transactions;  // heard of, by product
};

TEST_F(PlatformTest, APurchaseIsDeliveredAtEachStartUntilItIsConfirmed) {
    // "gems" stays unconfirmed and "pass" is confirmed, so only "gems" may come back after the
    // restarts.
    OpenStore();
    EXPECT_THAT(Purchase("gems"), ElementsAre("bought gems"));
    EXPECT_THAT(Purchase("pass"), ElementsAre("bought pass"));
    Confirm("pass");
    OpenStore();
    EXPECT_THAT(_store, IsEmpty()) << "delivered twice in one run";
    for (int starts = 0; starts < 2; ++starts) {
        Start();
        OpenStore();
        EXPECT_THAT(std::exchange(_store, {}), ElementsAre("bought gems"));
    }
    EXPECT_EQ(_transactions["gems"].size(), 1u) << "one payment, however often it is told";
    Confirm("gems");
    Start();
    OpenStore();
    EXPECT_THAT(_store, IsEmpty());
}

TEST_F(PlatformTest, ThePlayerOrAScriptDecidesAPurchase) {
    OpenStore();
    EXPECT_THAT(Purchase("unknown"), ElementsAre("failed unknown ProductUnavailable"));
    // Button 0 buys and button 1 cancels.
    Presser buy(0), cancel(1);
    _platform->Desktop.SetPresenter(&cancel);
    EXPECT_THAT(Purchase("gems"), ElementsAre("failed gems UserCancelled"));
    _platform->Desktop.SetPresenter(&buy);
    EXPECT_THAT(Purchase("gems"), ElementsAre("bought gems"));
    // Without this the restart below would deliver this purchase too, beside the pending one.
    Confirm("gems");

    // The presenter that buys is still set, so the answer chosen here takes precedence over it.
    _platform->Desktop.Store = StoreAnswer::Refused;
    EXPECT_THAT(Purchase("gems"), ElementsAre("failed gems UserCancelled"));
    // A pending purchase is first reported as a failure and then delivered as bought at the next
    // start.
    _platform->Desktop.Store = StoreAnswer::Pending;
    EXPECT_THAT(Purchase("gems"), ElementsAre("failed gems ExistingPurchasePending"));
    Start();
    OpenStore();
    EXPECT_THAT(_store, ElementsAre("bought gems")) << "the money has arrived meanwhile";
}

TEST_F(PlatformTest, AnAdCountsOnlyWhenWatchedToItsEnd) {
    // Loads, waits a frame, then shows. If no answer comes within three frames the result stays
    // empty and equals none of the expected values.
    const auto show = [&] {
        std::optional<AdShown> result;
        _platform->Ads->Load("main", [](const AdError&) {});
        Run(1);
        _platform->Ads->Show("main", [&](AdShown shown, const std::string&) { result = shown; });
        Run(3);
        return result;
    };
    EXPECT_EQ(show(), AdShown::Completed);
    // Button 0 skips the ad, while TimeRanOut means that nobody pressed anything until the end,
    // which counts as watched.
    Presser skip(0), wait(Modal::TimeRanOut);
    _platform->Desktop.SetPresenter(&skip);
    EXPECT_EQ(show(), AdShown::Skipped);
    _platform->Desktop.SetPresenter(&wait);
    EXPECT_EQ(show(), AdShown::Completed);
    _platform->Desktop.Ad = AdAnswer::Failed;
    EXPECT_EQ(show(), AdShown::InternalError);
}

TEST_F(PlatformTest, RemindersRepeatUntilCancelled) {
    std::vector<std::string> pending;
    const auto list = [&] {
        pending.clear();
        // The ids are given out in the order of scheduling, "1" and then "2", and the title
        // follows after a space.
        _platform->Notifications->ListPending([&](const auto& all) {
            for (const auto& each : all) pending.push_back(each.id + " " + each.content.title);
        });
        Run(1);
        return pending;
    };
    int shown = 0;
    // Counts all log entries, not just reminders, so anything else that logs during the test would
    // upset the numbers.
    const auto listening = Log::Captured().Connect([&](const LogEntry&) { ++shown; });
    _platform->Notifications->Schedule({"once", "", "", "", "", {}}, 60, NotificationRepeat::None);
    _platform->Notifications->Schedule({"daily", "", "", "", "", {}}, 60, NotificationRepeat::Day);
    EXPECT_THAT(list(), ElementsAre("1 once", "2 daily"));
    // 61 seconds pass the 60 of both reminders: two are shown and "once" is gone. A day later
    // "daily" is shown again, which makes three.
    Run(1, 61);
    EXPECT_THAT(list(), ElementsAre("2 daily"));
    Run(1, SecondsPerDay);
    EXPECT_EQ(shown, 3);
    _platform->Notifications->Cancel("2");
    Run(2, SecondsPerDay);
    EXPECT_EQ(shown, 3);
    EXPECT_THAT(list(), IsEmpty());
}

TEST_F(PlatformTest, AnswersFromOtherThreadsArriveInThatOfTheGame) {
    constexpr int Answers = 100000;
    int arrived = 0;
    // The id is taken here, in the game's thread, and compared wherever the answer runs. `arrived`
    // can be a plain int because that is the only thread meant to change it.
    const Action answer = [&, game = std::this_thread::get_id()] {
        EXPECT_EQ(std::this_thread::get_id(), game);
        ++arrived;
    };
    std::atomic<bool> isOver = false;
    std::thread partner([&] {
        // Queues while the loop below empties the queue, so both threads use it at the same time.
        for (int i = 0; i < Answers; ++i) _platform->Desktop.Later(answer);
        isOver = true;
    });
    while (!isOver) _platform->Desktop.Update(0);
    partner.join();
    // Answers queued after the loop's last Update() are still waiting and need one more frame.
    Run(1);
    EXPECT_EQ(arrived, Answers);
}

TEST_F(PlatformTest, CallsAreRemembered) {
    // The quote inside the text has to be escaped in the recorded JSON, and the number has to stay
    // without quotes.
    const AnalyticsParameter parameters[] = {{"raid", std::int64_t{3}}, {"name", "a\"b"}};
    _platform->Analytics->Send("level_end", parameters);
    EXPECT_THAT(_platform->Desktop.Calls(), Contains(R"(analytics level_end {"raid":3,"name":"a\"b"})"));
    _platform->OpenWebPage("file:///etc/passwd");
    EXPECT_THAT(_platform->Desktop.Calls(), testing::Not(Contains(testing::StartsWith("web"))));
    // A copy, because Start() destroys the platform that holds the id.
    const std::string id = _platform->Device.id;
    Start();
    EXPECT_EQ(_platform->Device.id, id);
    EXPECT_EQ(id.size(), 32u);
}

}  // namespace
}  // namespace engine

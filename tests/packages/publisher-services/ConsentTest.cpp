/*
 * Checks who is asked for consent, in which language, what an answer changes and how long it
 * lasts. Player writes the dialogs and translations into a content folder, and GameRun starts a
 * program on that folder with prepared replies from two country servers. Locale sets the device's
 * language, so it has to be made before the GameRun that reads it. Tests then press the dialog's
 * buttons by calling its methods and read the result from UserPrivacy or from the open page.
 * Several GameRuns on one Player share a save folder, which is how a restart is played.
 */
#include "engine/canvas/Text.h"
#include "engine/device/Http.h"
#include "packages/publisher-services/Consent/KorvaneDialog.h"
#include "packages/publisher-services/Consent/UserPrivacy.h"
#include "packages/publisher-services/KorvanePlugin.h"
#include "packages/publisher-services/Platform/CountryDetector.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>
#include <stdlib.h>

using namespace Engine;
using namespace Korvane::Services;

namespace {

// The computer's language for as long as it lives.
struct Locale {
    explicit Locale(const char* name) {
        // The old value is copied into a string, because the pointer from getenv may no longer be
        // valid once setenv has changed the variable.
        if (const char* const set = getenv("LC_ALL"))
            before = set;
        setenv("LC_ALL", name, 1);
    }
    // An empty optional means that the variable was not set at all, so it is removed again rather
    // than left as an empty text.
    ~Locale() { before ? setenv("LC_ALL", before->c_str(), 1) : unsetenv("LC_ALL"); }
    std::optional<std::string> before;
};

constexpr char Settings[] = R"({"countryServer": "local:/law", "ipCountryServer": "local:/place"})";

struct Player : ContentFolder {
    Player() {
        // The dialog names its two pages, and the pages are its direct children, which is what
        // GameRun::Page relies on. The Deny button sits inside "Films" and carries the id that is
        // looked up in the table below.
        Write("Templates/GDPR/ConsentDialog.json", R"({"name": "ConsentDialog",
            "KorvaneConsentDialog": {"privacyDialog": "Papers", "personalizationDialog": "Films"},
            "kids": [{"name": "Papers"}, {"name": "Films",
                "kids": [{"name": "Deny", "text": "Deny", "KorvaneConsentSimpleLocalizer": {"id": "Deny"}}]}]})");
        Write("Templates/GDPR/KorvaneDialog.json", R"({"name": "Notice",
            "KorvaneDialog": {"header": "Title", "text": "Text", "button": "Button"},
            "kids": [{"name": "Title", "text": ""}, {"name": "Text", "text": ""}, {"name": "Button", "text": ""}]})");
        // The table has columns for German and Czech only. Any other language has to fall back on
        // a text from elsewhere.
        Write("Tables/consent.tsv", "code\tGerman\tCzech\nDeny\tAblehnen\tOdmítnout\n"
                                    "Changed\tEinwilligung geändert\tSouhlas změněn\n");
        Write("Resources/Localization/consent.json",
              R"({"$type": "Korvane.Localization.LocalizationTable", "table": "consent"})");
    }
};

// An empty law or place makes that server fail with an error instead of sending an empty reply, so
// the default arguments describe a device that gets no answer from either.
struct GameRun {
    explicit GameRun(const Player& player, std::string law = "", std::string place = "")
        : program({.saveFolder = player / "saves", .contentFolders = {player.Path()}, .settings = Settings}) {
        RegisterPublisherServices();
        Answer("local:/law", law);
        Answer("local:/place", place);
    }
    void Answer(const std::string& address, const std::string& reply) {
        // The reply is captured by copy, since the handler is called long after this method's
        // reference parameters have gone.
        Program::Part<Http>().Answer(address, {&privacy, [reply](const HttpRequest&) {
                                                   return reply.empty() ? HttpResponse{.error = "no answer"}
                                                                        : HttpResponse{.status = 200, .body = reply};
                                               }});
    }
    static KorvaneConsentDialog* Dialog() { return Scenes::Current().FindFirst<KorvaneConsentDialog>(true); }
    // The page that is open: "Papers", "Films" or none.
    static std::string Page() {
        if (KorvaneConsentDialog* const dialog = Dialog())
            for (const SceneObject* const page : dialog->Object().Children())
                if (page->IsActive())
                    return page->name;
        // The result is empty both when there is no dialog and when the dialog has no active page,
        // so a test that must tell them apart asks Dialog as well.
        return "";
    }

    Program program;
    UserPrivacy& privacy = Program::Part<UserPrivacy>();
};

} // namespace

// Three runs share one player. The first leaves with the dialog open, the second refuses and the
// third finds the refusal and takes it back. The inner blocks end each of the first two programs
// before the next one starts on the same saves.
TEST(Consent, OnlyAnAnswerCountsAndItLasts) {
    const Player player;
    {
        GameRun run(player);
        EXPECT_TRUE(run.privacy.CanShowPersonalizedAds()) << "nobody was asked";
        run.privacy.ResetConsent();
        EXPECT_EQ(run.Page(), "Films");
        run.program.Loop().Run(0.1);
    }
    {
        GameRun run(player);
        EXPECT_TRUE(run.privacy.CanShowPersonalizedAds()) << "he left without an answer";
        int closed = 0;
        run.privacy.OnPrivacyDialogClose.AddListener(&run.privacy, [&] { closed++; });
        // This listener throws after the first has counted. The error must end up in the log and
        // not in the caller, and the refusal must still be stored, the dialog closed and the
        // notice shown.
        run.privacy.OnPrivacyDialogClose.AddListener(&run.privacy, [] { throw std::runtime_error("nobody there"); });
        run.privacy.ResetConsent();
        run.Dialog()->OnPersonalDataDenied();
        EXPECT_THAT(Log::Entries(), testing::Contains(testing::Field(
                                        &LogEntry::text, "Error in call OnPrivacyDialogClose: nobody there")));
        EXPECT_FALSE(run.privacy.CanShowPersonalizedAds());
        EXPECT_EQ(closed, 1);
        EXPECT_EQ(run.Dialog(), nullptr);
        EXPECT_TRUE(Scenes::Current().FindFirst<KorvaneDialog>());
    }
    GameRun run(player);
    EXPECT_FALSE(run.privacy.CanShowPersonalizedAds());
    run.privacy.ResetConsent();
    // The page for personalised advertisements opens directly here; the papers are not shown
    // again.
    EXPECT_EQ(run.Page(), "Films");
    run.Dialog()->OnPersonalDataAllowed();
    EXPECT_TRUE(run.privacy.CanShowPersonalizedAds());
}

// A reply starting with 1 or 0 decides the matter, as "1,de" and "0" do under the same locale. A
// web page or a missing reply leaves it to the locale: sv_SE counts as protected, while pt_BR,
// en_GB and the bare "C" do not.
TEST(Consent, ThePapersAreForThoseWhomTheLawProtects) {
    const struct {
        const char *locale, *law, *page;
        bool isUnderLaw;
    } cases[] = {
        {"C", "1,de", "Papers", true},       {"C", "0", "", false},
        {"C", "<html>login", "", false},     {"pt_BR.UTF-8", "", "", false},
        {"sv_SE.UTF-8", "", "Papers", true}, {"en_GB.UTF-8", "", "", false},
    };
    for (const auto& each : cases) {
        const Player player;
        const Locale locale(each.locale);
        GameRun run(player, each.law);
        run.privacy.ShowDialog();
        run.program.Loop().Run(0.1);
        EXPECT_EQ(run.Page(), each.page) << each.locale << each.law;
        // Until somebody refuses, personalised advertisements stay permitted, even while the
        // papers are open.
        EXPECT_TRUE(run.privacy.CanShowPersonalizedAds());
        // Rows that expect no page have no dialog and skip this part. In the others, accepting the
        // policy leads on to "Films", and only there is the refusal given.
        if (KorvaneConsentDialog* const dialog = run.Dialog()) {
            dialog->OnPolicyAccepted();
            EXPECT_EQ(run.Page(), "Films");
            dialog->OnPersonalDataDenied();
        }
        // This comes after the answers on purpose: whether the law protects the player must not
        // depend on what was answered.
        EXPECT_EQ(run.privacy.IsEuUser(), each.isUnderLaw) << each.locale << each.law;
    }
}

// German and Czech texts come from the table. Japanese has no column and must read like English.
// "Consent was changed" stands in neither the table nor the templates, so that fallback has to
// come from the services themselves.
TEST(Consent, SpeaksTheLanguageOfTheDevice) {
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {"de_DE.UTF-8", "Ablehnen", "Einwilligung geändert"},
        {"cs_CZ.UTF-8", "Odmítnout", "Souhlas změněn"},
        {"en_US.UTF-8", "Deny", "Consent was changed"},
        {"ja_JP.UTF-8", "Deny", "Consent was changed"}};
    for (const auto& [name, expected, notice] : cases) {
        const Player player;
        const Locale locale(name);
        const GameRun run(player);
        run.privacy.ResetConsent();
        EXPECT_EQ(run.Dialog()->Object().Find("Films/Deny")->Get<Text>()->GetText(), expected);
        run.Dialog()->OnPersonalDataDenied();
        EXPECT_EQ(KorvaneDialog::Instance().Object().Find("Title")->Get<Text>()->GetText(), notice);
    }
}

TEST(Consent, SomeButtonsComeALittleLater) {
    const Player player;
    player.Write("Templates/Page.json", R"({"DelayShow": {"delayShown": ["Later"], "delay": 2},
        "kids": [{"name": "Later"}]})");
    GameRun run(player);
    SceneObject& page = Template("Page").Make(Scenes::Current().Lasting());
    const SceneObject& later = *page.Find("Later");
    // The delay is 2 seconds, so "Later" is hidden after 1.5 and visible after 2.5. Switching the
    // page off and on must hide it again and count from zero, which the second round proves.
    for (int times = 0; times < 2; times++) {
        run.program.Loop().Run(1.5);
        EXPECT_FALSE(later.IsActive());
        run.program.Loop().Run(1);
        EXPECT_TRUE(later.IsActive());
        page.SetActive(false);
        page.SetActive(true);
    }
}

// The law server's country comes first, trimmed but with its case kept: " 1, at " gives "at". A
// bare "1" names no country, so the place server's "CH" counts. "AUT" is not accepted, and that
// place reply has no countryCode, so de_DE gives "DE". With no replies and the locale "C", the
// result is "ZZ".
TEST(CountryDetector, AsksOneSourceAfterTheOther) {
    const struct {
        const char *law, *place, *locale, *country;
    } cases[] = {
        {" 1, at ", R"({"countryCode": "CH"})", "de_DE.UTF-8", "at"},
        {"1", R"({"countryCode": "CH"})", "de_DE.UTF-8", "CH"},
        {"1,AUT", R"({"query": "127.0.0.1"})", "de_DE.UTF-8", "DE"},
        {"", "<html>", "de_DE.UTF-8", "DE"},
        {"", "", "C", "ZZ"},
    };
    for (const auto& each : cases) {
        const Player player;
        const Locale locale(each.locale);
        GameRun run(player, each.law, each.place);
        auto& detector = Program::Part<CountryDetector>();
        detector.Init();
        // The replies arrive through the loop, so the country is read only after it has run for a
        // moment.
        run.program.Loop().Run(0.1);
        EXPECT_EQ(detector.Country(), each.country) << each.law << each.place;
    }
}

/*
 * Gets the table of texts and hands it on as raw CSV. Downloads and cached copies pass through
 * HasLanguages, which decides whether a text may be used, while the embedded table and the
 * synchronous download are returned without that test. All but the synchronous download work on
 * the one LocalizationDocument.
 */
#include "configuration/resolver/LocalizationResolverService.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "framework/text/CSVReader.h"

namespace configuration {
namespace {

const StoredDocument LocalizationDocument("Localization/nunit", "localization");

// A page of a login portal, say, must not take the place of the texts.
bool HasLanguages(const std::string& table, StoredDocument::Source) {
    // The search below starts at the second heading, so there must be at least one.
    if (table.empty()) return false;
    const framework::CSVReader reader(table, ',');
    // The first column is left out. "key,en,comment" passes because of "en"; "key,comment" fails,
    // as "comment" has seven letters.
    return std::any_of(reader.Headers().begin() + 1, reader.Headers().end(), [](const std::string& heading) {
        const auto code = engine::Trim(heading);
        return !code.empty() && code.size() < 5;  // longer headings are notes
    });
}

}  // namespace

framework::Promise<std::string> LocalizationResolverService::DownloadByUrl(
    const std::string& url, const std::optional<std::string>& hash) const {
    return ResolverService::Resolve(LocalizationDocument, url, hash, HasLanguages);
}

framework::Promise<std::string> LocalizationResolverService::LoadOfflineLocalization() const {
    return framework::Promise<std::string>::Resolved(
        LocalizationDocument.LoadOffline(std::nullopt, HasLanguages).value_or(""));
}

std::string LocalizationResolverService::EmbeddedLocalization() const {
    return LocalizationDocument.LoadEmbedded().value_or("");
}

std::string LocalizationResolverService::DownloadByUrlSynchronous(const std::string& url) {
    return ResolverService::DownloadUnpacked(url);
}

void LocalizationResolverService::Embed(std::string_view localization,
                                        const std::filesystem::path& contentFolder) {
    // Saves through the same document that EmbeddedLocalization loads from, so both use the same
    // resource name.
    LocalizationDocument.SaveResources(localization, contentFolder);
}

}  // namespace configuration

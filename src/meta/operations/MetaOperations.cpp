/*
 * Joins the four lists of operations into one and runs a line of text against it. The first word
 * picks the operation, and the rest become its arguments.
 */
#include "meta/operations/MetaOperations.h"

#include <iterator>
#include <sstream>

#include "meta/operations/Answers.h"

namespace game {

std::string operations::Describe(const Awards& awards) {
    std::string text;
    // Each award brings its own leading blank, so the text can follow "ok" directly and no awards
    // leave it bare.
    for (const Award& award : awards)
        text += " " + std::visit([](const auto& given) { return engine::ToText(given); }, award);
    return text;
}

const std::vector<MetaOperation>& MetaOperations() {
    // Built on the first call and kept for good, so references to its entries stay valid.
    static const auto all = [] {
        std::vector<MetaOperation> made;
        for (auto* part : {operations::PlayOperations, operations::ItemOperations, operations::ShopOperations,
                           operations::FeatureOperations}) {
            for (auto& operation : part()) made.push_back(std::move(operation));
        }
        return made;
    }();
    return all;
}

framework::Promise<std::string> RunMetaOperation(const IMetaContext& meta, const std::string& line) {
    std::istringstream words(line);
    std::string name;
    words >> name;
    // Splits at any run of blanks, so an argument can't contain one.
    const MetaOperation::Words arguments(std::istream_iterator<std::string>(words), {});
    return operations::Find(MetaOperations(), name, [](auto& operation) { return operation.name; })
        .run(meta, arguments);
}

}  // namespace game

/*
 * Turns source texts into a table of events with their behaviour trees, and gathers mistakes
 * instead of stopping at the first one. A first pass splits the sources into lines of tokens,
 * stores the macros and registers events by name and ID. A second pass reads the lines nested
 * below those events, so scripts can use macros and event names that are declared later or in
 * another source. Statements are read recursively, while ExpressionReader handles values and
 * conditions. Macros and table rows work by replacing tokens before the statements are read.
 */
#include <algorithm>

#include "engine/base/Outline.hpp"
#include "pipeline/events/EventSources.hpp"
#include "pipeline/events/ExpressionReader.hpp"

namespace talvora::GameEventSystem {
namespace reading {

constexpr int DeepestMacro = 16;

struct Line {
  SourceLocation Location;
  ScriptTokens Tokens;
  std::vector<Line> Children;
};
using Lines = std::vector<Line>;
// Maps a macro's parameters, or columns such as row.Id, to the tokens that replace them.
using Bindings = std::map<std::string, ScriptTokens>;

struct Macro {
  std::vector<std::string> Parameters;
  Lines Body;
};

struct EventText {
  Line Source;
  Master_GameEvent Event;
};

bool usesNextRow(const Line& line) {
  return std::ranges::any_of(line.Tokens, [](const ScriptToken& token) {
    return token.Is == ScriptToken::Kind::Name && token.Text.starts_with("next.");
  });
}

// Replaces bound names in this line and in all lines nested below it; one name can become several
// tokens. With a place, each resulting line gets that location, so mistakes in a macro point to
// its use. With null, each line keeps its own.
Line substituteBindings(const Line& line, const Bindings& bindings, const SourceLocation* place) {
  Line result{place ? *place : line.Location, {}, {}};
  for (const ScriptToken& token : line.Tokens) {
    const auto binding = token.Is == ScriptToken::Kind::Name ? bindings.find(token.Text) : bindings.end();
    if (binding == bindings.end())
      result.Tokens.push_back(token);
    else
      result.Tokens.insert(result.Tokens.end(), binding->second.begin(), binding->second.end());
  }
  for (const Line& child : line.Children) {
    // The child is tested after the replacement, because the columns of an existing next row have
    // become numbers by then. A name such as next.Id that is still there has no binding, and its
    // line goes together with everything nested below it.
    Line each = substituteBindings(child, bindings, place);
    // Leave out lines that refer to the next row if there is none.
    if (!usesNextRow(each)) result.Children.push_back(std::move(each));
  }
  return result;
}

class Reader {
 public:
  explicit Reader(ScriptVocabulary& vocabulary) : vocabulary_(vocabulary) {}

  // Works once for each Reader, because the result is moved out at the end. IDs are evaluated in
  // the first pass, so unlike a script, the header of an event can only use event names declared
  // before it.
  ReadEvents read(const std::vector<EventSource>& sources) {
    vocabulary_.Names[ScriptVocabulary::Events].clear();
    for (const EventSource& source : sources)
      for (const Line& line : readLines(source)) at(line, [&](TokenCursor& tokens) { declare(line, tokens); });
    for (EventText& text : events_) {
      for (const Line& line : text.Source.Children)
        at(line, [&](TokenCursor& tokens) { member(text.Event, line, tokens); });
      result_.Table.Data.push_back(std::move(text.Event));
      result_.Locations.push_back(text.Source.Location);
    }
    return std::move(result_);
  }

 private:
  template <class Work>
  void collectMistakes(const SourceLocation& place, Work work) {
    try {
      work();
    } catch (const LineMistake& mistake) {
      result_.Mistakes.add(place, mistake.what());
    }
  }
  template <class Read>
  void at(const Line& line, Read readTokens) {
    collectMistakes(line.Location, [&] {
      TokenCursor tokens(line.Tokens);
      readTokens(tokens);
      tokens.expectEnd();
    });
  }

  // Splits the source into lines and tokens. Reads the tokens from the original text, because Outline::parse removes
  // quotation marks.
  Lines readLines(const EventSource& source) {
    std::vector<std::string_view> texts;
    for (std::string_view rest = source.Text; !rest.empty();) {
      const std::size_t end = std::min(rest.find('\n'), rest.size());
      texts.push_back(rest.substr(0, end));
      rest.remove_prefix(std::min(end + 1, rest.size()));
    }
    try {
      return readLinesBelow(Outline::parse(source.Text), source.File, texts);
    } catch (const OutlineError& error) {
      const std::string_view text = error.what();
      result_.Mistakes.add({source.File, error.line}, std::string(text.substr(text.find(": ") + 2)));
      return {};
    }
  }
  Lines readLinesBelow(const Outline& outline, const std::string& file, const std::vector<std::string_view>& texts) {
    Lines lines;
    for (const Outline& child : outline.children) {
      const SourceLocation place{file, child.line};
      // Braces are evaluated from left to right. If the tokens of a line can't be read, the lines
      // nested below it are therefore never visited, and the whole branch is left out with one
      // mistake.
      collectMistakes(place, [&] {
        lines.push_back(
            {place, tokenize(texts[static_cast<std::size_t>(child.line - 1)]), readLinesBelow(child, file, texts)});
      });
    }
    return lines;
  }

  void declare(const Line& line, TokenCursor& tokens) {
    if (tokens.accept("macro")) return declareMacro(line, tokens);
    if (tokens.accept("for")) return declareEventsForRows(line, tokens);
    declareEvent(line, tokens, "");
  }

  // Reads the header of a macro, such as "macro tap saying Words, Target". The lower-case words are the macro's name,
  // and the others are its parameters.
  void declareMacro(const Line& line, TokenCursor& tokens) {
    std::string name = tokens.takeName();
    Macro macro{{}, line.Children};
    // For "tap saying Words, Target", the name starts as tap and grows to "tap saying", then Words
    // begins the parameters. After that, each word needs a comma before it and is a parameter even
    // if it is in lower case.
    while (!tokens.atEnd()) {
      if (!macro.Parameters.empty()) tokens.expect(",");
      const std::string word = tokens.takeName();
      if (word.front() >= 'a' && macro.Parameters.empty())
        name += " " + word;
      else
        macro.Parameters.push_back(word);
    }
    if (!macros_.emplace(name, std::move(macro)).second) throw LineMistake("there are two macros " + name);
  }

  // Declares the nested events once for each row by replacing columns with numbers. For a row
  // called Birch with the Id 3, a header that starts with "event Greet 100 + row.Id" declares
  // Greet_Birch with the ID 103.
  void declareEventsForRows(const Line& line, TokenCursor& tokens) {
    const std::string table = tokens.takeName();
    std::vector<ScriptVocabulary::Row> rows = vocabulary_.RowsOf(table);
    if (rows.empty()) throw LineMistake("there is no table " + table);
    if (tokens.accept("where")) {
      const std::string column = tokens.takeName();
      if (!rows.front().Columns.contains(column)) throw LineMistake(table + " has no column " + column);
      tokens.expect("==");
      const std::int32_t wanted = ExpressionReader(tokens, vocabulary_).number({});
      // Rows are removed before the loop, so next. refers to the next matching row, not the next
      // row of the table. Only the first row was checked for the column, so all rows must have the
      // same columns. Without a match, no events are declared.
      std::erase_if(rows, [&](const auto& row) { return row.Columns.at(column) != wanted; });
    }
    for (std::size_t index = 0; index < rows.size(); ++index) {
      Bindings bindings;
      for (const auto& [prefix, row] : {std::pair("row.", index), std::pair("next.", index + 1)}) {
        if (row == rows.size()) continue;
        for (const auto& [column, number] : rows[row].Columns)
          bindings[prefix + column] = {{ScriptToken::Kind::Number, std::to_string(number)}};
      }
      // The loop refers to a member of a temporary Line, which keeps that whole Line alive until
      // the loop ends. Each event has its own call of at, so a mistake in one doesn't stop the
      // others or the remaining rows.
      for (const Line& event : substituteBindings(line, bindings, nullptr).Children)
        at(event, [&](TokenCursor& header) { declareEvent(event, header, "_" + rows[index].Name); });
    }
  }

  void declareEvent(const Line& line, TokenCursor& tokens, const std::string& ending) {
    tokens.expect("event");
    const std::string name = tokens.takeName() + ending;
    ExpressionReader reader(tokens, vocabulary_);
    Master_GameEvent event;
    event.ID = reader.number({});
    event.Type = EventTypes{reader.number("EventType")};
    event.ServerOnly = tokens.accept("server");
    if (!vocabulary_.Names[ScriptVocabulary::Events].emplace(name, event.ID).second)
      throw LineMistake("two events are called " + name);
    events_.push_back({line, std::move(event)});
  }

  void member(Master_GameEvent& event, const Line& line, TokenCursor& tokens) {
    const std::string word = tokens.takeName();
    ScriptTrees* scripts = word == "public"      ? &event.PublicScripts
                           : word == "protected" ? &event.ProtectedScripts
                           : word == "private"   ? &event.PrivateScripts
                                                 : nullptr;
    if (!scripts && word != "local")
      throw LineMistake("expected local, public, protected or private instead of " + word);
    const std::string name = tokens.isAt(ScriptToken::Kind::Text) ? tokens.take().Text : tokens.takeName();
    if (scripts) {
      if (scripts->Find(name)) throw LineMistake("there are two scripts " + name);
      // The block is read before the script is added, because a missing block throws and would
      // otherwise leave a script without a root.
      NodePointer root = readBlock(line);
      (*scripts)[name].Root = std::move(root);
      return;
    }
    auto& locals = event.LocalVariables.values;
    if (std::ranges::count(locals, name, &Variable::Key) > 0) throw LineMistake("there are two locals " + name);
    tokens.expect("=");
    locals.push_back({name, ExpressionReader(tokens, vocabulary_).value({})});
  }

  // Mistakes are caught for each line separately, so one bad statement doesn't hide the next. A
  // statement that throws adds no node, so the result can be shorter than the lines, or empty.
  std::vector<NodePointer> readStatements(const Lines& lines) {
    std::vector<NodePointer> nodes;
    for (const Line& line : lines) at(line, [&](TokenCursor& tokens) { nodes.push_back(readStatement(line, tokens)); });
    return nodes;
  }

  NodePointer withLocation(const Line& line, NodePointer node) {
    result_.LocationOfNode[node.get()] = line.Location;
    return node;
  }
  NodePointer makeParent(const Line& line, BehaviorNodeType type, std::vector<NodePointer> children) {
    ScriptNode node(type);
    node.Children = std::move(children);
    return withLocation(line, MakeNode(std::move(node)));
  }

  // Reads the lines nested below this one. Several lines become a sequence.
  NodePointer readBlock(const Line& line) {
    if (line.Children.empty()) throw LineMistake("expected indented lines below this one");
    std::vector<NodePointer> nodes = readStatements(line.Children);
    return nodes.size() == 1 ? nodes.front() : makeParent(line, BehaviorNodeType::SEQUENCE, std::move(nodes));
  }

  // Returns the longest macro name or keyword that comes next, or an empty string if there is none.
  std::string_view findKeyword(const TokenCursor& tokens) const {
    std::string_view longest;
    const auto consider = [&](std::string_view words) {
      // The longest match has to win, because one name can be the beginning of another: with the
      // macros tap and "tap saying", the shorter one would leave saying to be read as an argument.
      if (words.size() > longest.size() && tokens.isAt(words)) longest = words;
    };
    for (const auto& [name, macro] : macros_) consider(name);
    for (const NodeKind& kind : BehaviorKinds()) consider(kind.Keyword);
    for (const char* word : {"check", "unless", "set"}) consider(word);
    return longest;
  }

  // Reads the rest of a line that starts with `wait` or `unless`: a condition, or a statement without nested lines.
  NodePointer readTest(const Line& line, TokenCursor& tokens) {
    // The statement gets a line without children, because nested lines belong to the `unless`
    // itself and aren't allowed below such a `wait`. A statement that needs a block is a mistake
    // here, but a macro works, since it brings its own lines.
    if (!findKeyword(tokens).empty()) return readStatement({line.Location, {}, {}}, tokens);
    return withLocation(line, ExpressionReader(tokens, vocabulary_).condition());
  }

  NodePointer readStatement(const Line& line, TokenCursor& tokens) {
    const std::string_view keyword = findKeyword(tokens);
    if (keyword.empty()) throw LineMistake("unknown statement " + tokens.take().Text);
    tokens.accept(keyword);
    // A selector tries its next child only after the previous one has failed, so the block runs if
    // the test doesn't hold.
    if (keyword == "unless")
      return makeParent(line, BehaviorNodeType::SELECTOR, {readTest(line, tokens), readBlock(line)});

    const auto kind = std::ranges::find(BehaviorKinds(), keyword, &NodeKind::Keyword);
    const auto has = [&](OperandForm form) {
      return kind != BehaviorKinds().end() && std::ranges::count(kind->Operands, form, &Operand::Form) > 0;
    };
    const bool waitsOnLine = keyword == "wait" && !tokens.atEnd();
    if (!line.Children.empty() && (waitsOnLine || !(has(OperandForm::Child) || has(OperandForm::Children))))
      throw LineMistake("this line can't have indented lines below it");
    if (waitsOnLine) return makeParent(line, BehaviorNodeType::WAIT_TILL, {readTest(line, tokens)});
    if (const auto macro = macros_.find(keyword); macro != macros_.end())
      return expandMacro(macro->second, line, tokens);
    if (keyword == "check") return withLocation(line, ExpressionReader(tokens, vocabulary_).condition());
    if (keyword == "set") return withLocation(line, readAssignment(tokens));

    // The iterator is valid here: findKeyword returns only macro names, behaviour keywords, check,
    // unless and set, and all cases other than behaviour keywords have returned above.
    ScriptNode node(*kind);
    ExpressionReader(tokens, vocabulary_).readOperands(node);
    // Child needs a single node, so several lines become a sequence and having none is a mistake.
    // Children keeps a separate node for each line and accepts having none.
    if (has(OperandForm::Child)) node.Children = {readBlock(line)};
    if (has(OperandForm::Children)) node.Children = readStatements(line.Children);
    return withLocation(line, MakeNode(std::move(node)));
  }

  NodePointer readAssignment(TokenCursor& tokens) {
    const bool isLocal = tokens.isAt(ScriptToken::Kind::Local);
    if (!isLocal && !tokens.isAt(ScriptToken::Kind::Global)) throw LineMistake("only a $local or a @global can be set");
    ScriptNode node(isLocal ? BehaviorNodeType::SET_LOCAL : BehaviorNodeType::SET_GLOBAL);
    node.Values.push_back(MakeConstant(tokens.take().Text));
    tokens.expect("=");
    node.Values.push_back(ExpressionReader(tokens, vocabulary_).value({}));
    return MakeNode(std::move(node));
  }

  // Replaces a line that uses a macro with the macro's content. Mistakes in the macro are reported for this line.
  NodePointer expandMacro(const Macro& macro, const Line& line, TokenCursor& tokens) {
    if (macroDepth_ == DeepestMacro) throw LineMistake("a macro includes itself");
    Bindings bindings;
    for (const std::string& parameter : macro.Parameters) {
      if (tokens.atEnd()) throw LineMistake("too few parameters: " + parameter + " is missing");
      if (!bindings.empty()) tokens.expect(",");
      ScriptTokens& argument = bindings[parameter] = tokens.takeArgument();
      // Several tokens get parentheses, because the macro may use them next to an operator: with A
      // + B for Words, Words * 2 becomes (A + B) * 2. A single token stays bare, so it also fits
      // where an expression isn't allowed, such as the $local after set.
      if (argument.size() == 1) continue;
      argument.insert(argument.begin(), {ScriptToken::Kind::Sign, "("});
      argument.push_back({ScriptToken::Kind::Sign, ")"});
    }
    const Line body = substituteBindings({line.Location, {}, macro.Body}, bindings, &line.Location);
    if (body.Children.empty()) throw LineMistake("the macro is empty");
    // The depth counts the expansions that are still open. Mistakes in the body are caught in
    // readStatements, and an empty body was refused above, so a LineMistake can't skip the
    // decrement.
    ++macroDepth_;
    NodePointer node = readBlock(body);
    --macroDepth_;
    return node;
  }

  ScriptVocabulary& vocabulary_;
  std::map<std::string, Macro, std::less<>> macros_;
  std::vector<EventText> events_;
  ReadEvents result_;
  int macroDepth_ = 0;
};

}  // namespace reading

ReadEvents readEvents(const std::vector<EventSource>& sources, ScriptVocabulary& vocabulary) {
  return reading::Reader(vocabulary).read(sources);
}

}  // namespace talvora::GameEventSystem

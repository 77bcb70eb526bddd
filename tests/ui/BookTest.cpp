/*
 * Checks which papers and sides a flip book shows after jumps, animated turns and interruptions.
 * At page n, paper n shows its back on one side and paper n + 1 its front on the other; at either
 * end just one paper is seen. The fixture shows a book of four papers, Seen puts the visible sides
 * into a string, and changes counts the calls of completeCallback.
 */
#include "tests/widgets/WidgetTest.h"
#include "ui/drag/EasyFlipPaper.h"

namespace {

using EasyFlip::EasyFlipPaper;
using EasyFlip::EasyPaper;

class BookTest : public WidgetTest {
 protected:
  BookTest()
  {
    const auto paper = Object::New("Paper", root), side = Object::New("Side", root);
    paper->Add<Panel>();
    book->m_EasyPaperTemplate = paper->Add<EasyPaper>();
    book->m_FrontPageTemplate = book->m_BackPageTemplate = side;
    paper->SetActive(false);
    side->SetActive(false);
    book->SetMaxPape(4);
    book->Show();
    book->completeCallback = [this] { changes++; };
  }
  // The papers that are visible, each with the side that shows.
  std::string Seen() const
  {
    std::string seen;
    // GetPaper gives null past the last paper, which ends the loop.
    for (int i = 1; const auto paper = book->GetPaper(i); i++) {
      if (!paper->object()->activeSelf()) continue;
      seen += std::to_string(i) + (paper->frontPage->activeSelf() ? "front " : "back ");
    }
    return seen;
  }

  const Ref<EasyFlipPaper> book = Object::New("Book", root)->Add<EasyFlipPaper>();
  int changes = 0;
};

TEST_F(BookTest, ShowsTheTwoPapersAtItsOpening)
{
  EXPECT_EQ(Seen(), "1front ");
  book->SetCurrentPage(2, false);
  EXPECT_EQ(Seen(), "2back 3front ");
  // 99 is cut to the last page, 4. Fewer papers cut it again, to 2, and it stays there when the
  // book grows.
  book->SetCurrentPage(99, false);
  EXPECT_EQ(Seen(), "4back ");
  book->SetMaxPape(2);
  EXPECT_EQ(Seen(), "2back ");
  book->SetMaxPape(4);
  EXPECT_EQ(Seen(), "2back 3front ");
}

TEST_F(BookTest, TurnsSeveralPapersOneAfterAnother)
{
  book->SetCurrentPage(1, false);
  changes = 0;
  book->SetCurrentPage(3);
  time.Pass(0.25, 0.01);
  // Each half of a turn takes 0.5 s: the front narrows from 1 to 0, then the back widens. Paper 3
  // starts before paper 2 is down, and the callback comes once for both.
  EXPECT_NEAR(book->GetPaper(2)->frontPage->localScale.x, 0.5f, 0.05f);
  EXPECT_EQ(book->GetPaper(3)->frontPage->localScale.x, 1);
  book->SetCurrentPage(0);  // ignored while a page turns
  time.Pass(0.5, 0.01);
  EXPECT_NEAR(book->GetPaper(2)->backPage->localScale.x, 0.5f, 0.05f);
  EXPECT_LT(book->GetPaper(3)->frontPage->localScale.x, 1);
  EXPECT_EQ(changes, 0);
  time.Pass(0.85, 0.01);
  EXPECT_EQ(changes, 1);
  EXPECT_EQ(Seen(), "3back 4front ");
  book->SetCurrentPage(1);
  time.Pass(2, 0.01);
  EXPECT_EQ(Seen(), "1back 2front ");
}

TEST_F(BookTest, IsClosedWhileItTurns)
{
  book->SetCurrentPage(1, false);
  changes = 0;
  book->SetCurrentPage(3);
  time.Pass(0.3, 0.01);
  // Hiding the book drops the turn without a callback. It must not stay marked as flipping, or
  // later page changes would be ignored.
  root->SetActive(false);
  root->SetActive(true);
  time.Pass(2, 0.01);
  EXPECT_EQ(changes, 0);
  EXPECT_FALSE(book->isFlipping());
  book->Show();
  book->SetCurrentPage(3, false);
  EXPECT_EQ(Seen(), "3back 4front ");
}

TEST_F(BookTest, IsOpenedElsewhereWhileItTurns)
{
  book->SetCurrentPage(1, false);
  book->SetCurrentPage(4);
  time.Pass(0.3, 0.01);
  changes = 0;
  // Unlike an animated call, a jump is obeyed in mid-turn. The one change counted is its own; the
  // turns left over from the way to 4 add none.
  book->SetCurrentPage(1, false);
  time.Pass(3, 0.01);
  EXPECT_EQ(Seen(), "1back 2front ");
  EXPECT_EQ(changes, 1);
  book->SetCurrentPage(2);
  time.Pass(2, 0.01);
  EXPECT_EQ(Seen(), "2back 3front ");
  EXPECT_EQ(changes, 2);
}

}  // namespace

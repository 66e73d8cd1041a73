"""Run by: python3 -m unittest discover -s tools/paint -p '*_test.py'"""

import tempfile
import unittest
from pathlib import Path

from catalogue import CatalogueError, check_options, read_catalogue


def read(*texts):
    with tempfile.TemporaryDirectory() as folder:
        for number, text in enumerate(texts):
            Path(folder, f"{number}.txt").write_text(text, encoding="utf-8")
        return read_catalogue(folder)


class CatalogueTest(unittest.TestCase):
    def test_a_family_gives_each_member_its_own_parts(self):
        items = read(
            "# towns\n\n{mill,inn}{1..2,5}.png 20x30 house 磨坊|客栈 roof=a|b|c sign={1}-{2}  # end\n"
        )
        self.assertEqual(
            ["mill1.png", "mill2.png", "mill5.png", "inn1.png", "inn2.png", "inn5.png"], list(items)
        )
        inn = items["inn5.png"]
        self.assertEqual(
            (20, 30, "house", "客栈", ("inn", "5")),
            (inn.width, inn.height, inn.kind, inn.caption, inn.picks),
        )
        self.assertEqual({"roof": "c", "sign": "inn-5"}, inn.options)

    def test_a_picture_like_another_takes_what_it_does_not_say(self):
        items = read(
            "head.png 8x8 head like=body.png arm=bow", "body.png 9x9 body 关羽 arm=saber look=red"
        )
        self.assertEqual(
            ("关羽", "bow", "red"),
            (
                items["head.png"].caption,
                items["head.png"].options["arm"],
                items["head.png"].options["look"],
            ),
        )

    def test_an_option_that_its_kind_never_looks_up_is_refused(self):
        lines = "a.png 8x8 body look=red arm=bow\nb.png 8x8 head like=a.png\n"
        asked = {"a.png": {"look"}, "b.png": {"arm"}, "c.png": set()}
        check_options(read(lines + "c.png 8x8 body look=blue"), asked)
        with self.assertRaisesRegex(CatalogueError, r'0\.txt:3: body knows no option "lock"'):
            check_options(read(lines + "c.png 8x8 body lock=blue"), asked)

    def test_a_wrong_line_is_named(self):
        for line in (
            "a.png 20x30",
            "a.gif 20x30 box",
            "../a.png 20x30 box",
            "a.png 20 box",
            "a.png 0x9 box",
            "a{2..1}.png 9x9 box",
            "a{1..3}.png 9x9 box one|two",
            "{a,b}{1,2}.png 9x9 box one|two",
            'a.png 9x9 box "open',
            "a.png 9x9 box like=b.png",
            "b.png 9x9 box\na.png 9x9 box\na.png 9x9 box",
        ):
            with self.subTest(line), self.assertRaisesRegex(CatalogueError, r"0\.txt:\d: "):
                read(line)


if __name__ == "__main__":
    unittest.main()

"""People of the period, drawn from a few words: who is a man or a woman, old, bearded, armed ...

A person's head has its middle at 0, 0 and is about 36 wide and 44 high; shoulders lie at y 38.
What the words leave open is drawn by lot, so that two people without words differ too.
"""

from arms import HILTED_ARMS, LONG_ARMS
from brush import GRADES
from ornaments import box, disc, group, path

# For each trait the words that may stand in look=; the lot falls on those before the bar.
TRAITS = {
    "sex": ("man | woman"),
    "age": ("young grown | old"),
    "skin": ("fair fair tan | red dark pale"),
    "hat": (
        "topknot topknot cap band helmet crown | feathers turban straw hood flowers buns phoenix "
        "pins lotus bald"
    ),
    "beard": ("shaven shaven moustache goatee beard | long-beard bristles"),
    "dress": ("robe robe armour | fur cloak"),
    "mood": ("calm calm stern smile | fierce"),
    "mark": ("plain | eyepatch scar fan tattoo"),
}
WOMEN = {
    "hat": ("flowers", "buns", "phoenix", "pins"),
    "beard": ("shaven",),
    "dress": ("robe",),
    "mood": ("calm", "smile"),
}

SKINS = {
    "fair": ("#f0d0a8", "#d9a878"),
    "tan": ("#dfb384", "#b98656"),
    "red": ("#c9714c", "#9a4a2c"),
    "dark": ("#b98a63", "#8a5f3e"),
    "pale": ("#f7e4cc", "#dcb99a"),
}
HAIR = {"young": "#1f1715", "grown": "#2a1f1a", "old": "#c9c6bd"}
TRIMS = ("#f0e0bd", "#1f2a2e", "#8f2318", "#d9a441", "#4f7f6a", "#33506a", "#f7ebcd")


class Person:
    """The traits of one person; words that no trait knows are refused."""

    def __init__(self, look, grade, dice):
        words = [word for word in look.split(",") if word]
        self.traits = {}
        for trait, choices in TRAITS.items():
            common, rare = (part.split() for part in choices.split("|"))
            told = [word for word in words if word in common + rare]
            words = [word for word in words if word not in told]
            lot = dice.choice(common)
            if self.traits.get("sex") == "woman" and trait in WOMEN:
                lot = dice.choice(WOMEN[trait])
            self.traits[trait] = told[0] if told else lot
        if words:
            raise ValueError(f"nobody looks {', '.join(words)}")
        self.woman = self.traits["sex"] == "woman"
        self.skin, self.line = SKINS[self.traits["skin"]]
        self.hair = HAIR[self.traits["age"]]
        self.light, self.colour, self.dark = GRADES[grade]
        self.trim = dice.choice([t for t in TRIMS if t != self.colour])
        self.wide = dice.uniform(0.94, 1.07)  # faces are broad or narrow
        self.brow = dice.uniform(-0.6, 0.8)

    def head(self):
        """Neck and head with hat and beard; what hangs behind the neck is hair_behind."""
        parts = [
            self.neck(),
            self.face(),
            self.features(),
            self.beard(),
            self.hair_front(),
            getattr(self, "hat_" + self.traits["hat"])(),
            self.mark(),
        ]
        return group("".join(parts), scale=self.wide, scale_y=1)

    def hair_behind(self):
        if self.woman:
            return path("M-21 -6 Q-24 22 -17 42 Q0 50 17 42 Q24 22 21 -6Z", self.hair)
        return path("M-19 -6 Q-21 10 -14 18 H14 Q21 10 19 -6Z", self.hair)

    def neck(self):
        return box(-7, 14, 14, 20, 3, self.line)

    def face(self):
        chin = 21 if self.woman else 23
        d = f"M-17 -6 Q-18 10 -11 17 Q-5 {chin} 0 {chin} Q5 {chin} 11 17 Q18 10 17 -6 Q15 -22 0 -22 Q-15 -22 -17 -6Z"
        ears = disc(-17.5, 1, 3, self.skin, self.line, 0.7, ry=4.6) + disc(
            17.5, 1, 3, self.skin, self.line, 0.7, ry=4.6
        )
        cheeks = disc(-10, 8, 4, "#d4482c", opacity=0.16) + disc(10, 8, 4, "#d4482c", opacity=0.16)
        return ears + path(d, self.skin, self.line, 0.9) + cheeks

    def features(self):
        """Eyes, brows, nose and mouth follow the mood."""
        mood = self.traits["mood"]
        slant = {"calm": 0.5, "smile": -0.5, "stern": 2.2, "fierce": 4}[mood] + self.brow
        thick = 1.1 if self.woman else (3 if mood == "fierce" else 2.1)
        brow = "#8d8a82" if self.traits["age"] == "old" else "#1f1715"
        body = ""
        for side in (-1, 1):
            eye = "M-4.2 0.4 Q-0.5 -3.4 4.2 -0.6 Q0.6 2.2 -4.2 0.4Z"
            if self.woman:
                eye = "M-4.2 0.8 Q-0.6 -4.6 4.6 -1.4 Q0.8 3 -4.2 0.8Z"
            shape = path(eye, "#fffaf0", "#1f1715", 0.9) + disc(0.2, -0.7, 1.8, "#1f1715")
            shape += disc(0.8, -1.3, 0.6, "#fff")
            body += f'<g transform="translate({side * 7.6},2) scale({side},1)">{shape}</g>'
            body += path(
                f"M{side * 3.2} {-4.6 + slant * 0.55:.1f} Q{side * 8} {-8 - slant * 0.3:.1f}"
                f" {side * 13} {-5.5 - slant * 0.45:.1f}",
                line=brow,
                thick=thick,
            )
        body += path("M0 3 Q-2.4 8 0.6 9", line=self.line, thick=1.2)
        mouth = {
            "smile": "M-4.5 13 Q0 17 4.5 13",
            "fierce": "M-5 15 Q0 12 5 15",
            "stern": "M-4.5 14.4 H4.5",
        }.get(mood, "M-4 13.8 Q0 15.2 4 13.8")
        return body + path(
            mouth, line="#b0392a" if self.woman else "#7a3524", thick=2.2 if self.woman else 1.5
        )

    def beard(self):
        kind = self.traits["beard"]
        hair = self.hair
        moustache = path("M0 11 Q-6 10 -10 16 M0 11 Q6 10 10 16", line=hair, thick=2)
        if kind == "shaven":
            return ""
        if kind == "moustache":
            return moustache
        if kind == "goatee":
            return moustache + path("M-3.6 17.5 Q0 16 3.6 17.5 Q2 30 0 32 Q-2 30 -3.6 17.5Z", hair)
        if kind == "beard":
            return moustache + path(
                "M-14 9 Q-12 17 -5 17 Q0 15.8 5 17 Q12 17 14 9 Q15 26 0 36 Q-15 26 -14 9Z", hair
            )
        if kind == "long-beard":
            strands = path(
                "M-5 22 Q-6 40 -3 56 M0 20 V60 M5 22 Q6 40 3 56",
                line="#fff",
                thick=0.8,
                opacity=0.25,
            )
            return (
                moustache
                + path(
                    "M-13 9 Q-11 17 -5 17 Q0 15.8 5 17 Q11 17 13 9 Q16 40 0 66 Q-16 40 -13 9Z", hair
                )
                + strands
            )
        return moustache + path(
            "M-17 2 Q-14 16 -5 17 Q0 15.8 5 17 Q14 16 17 2 L23 8 L18 14 L21 21"
            " L14 22 L14 30 L7 27 L3 35 L-1 28 L-7 33 L-9 26 L-15 29 L-15 21"
            " L-22 20 L-18 13 L-23 7Z",
            hair,
        )

    def hair_front(self):
        if self.traits["hat"] == "bald":
            return ""
        if self.woman:
            return path(
                "M-19 6 Q-22 -24 0 -25 Q22 -24 19 6 Q16 -10 3 -17 Q-12 -12 -19 6Z", self.hair
            )
        return path(
            "M-18.5 0 Q-21 -25 0 -26 Q21 -25 18.5 0 Q16 -11 9 -14 Q0 -17 -9 -14"
            " Q-16 -11 -18.5 0Z",
            self.hair,
        )

    # Hats and hair, one for each word of the trait.

    def hat_topknot(self):
        return (
            disc(0, -30, 7.5, self.hair)
            + box(-7, -28, 14, 4.5, 1.5, "gold")
            + path("M-12 -27 H12", line="gold", thick=1.6)
        )

    def hat_cap(self):
        """A scholar's tall cap with two bands."""
        return (
            path("M-17 -13 Q-18 -40 -11 -43 H11 Q18 -40 17 -13 Q0 -20 -17 -13Z", "ink", "gold", 1.2)
            + path("M-6 -17 V-42 M6 -17 V-42", line=self.trim, thick=1.2, opacity=0.6)
            + path("M17 -16 Q24 0 21 18 M-17 -16 Q-24 0 -21 18", line="#33444a", thick=3.4)
        )

    def hat_band(self):
        return (
            disc(2, -29, 7, self.hair)
            + path("M-18 -11 Q0 -19 18 -11", line=self.colour, thick=5)
            + disc(0, -15, 2.8, "jade", "gold", 1)
            + path("M18 -11 l8 6 M18 -11 l9 0", line=self.colour, thick=3)
        )

    def hat_helmet(self):
        plume = path("M0 -40 Q-3 -58 12 -60 Q20 -56 24 -46 Q12 -52 3 -40Z", "red")
        rim = path("M-21 -8 Q0 -19 21 -8 L21 -3 Q0 -13 -21 -3Z", "gold")
        cheek = path(
            "M-19 -5 Q-24 8 -15 16 Q-15 4 -14 -4Z M19 -5 Q24 8 15 16 Q15 4 14 -4Z",
            "silver",
            "#3a4448",
            0.8,
        )
        return (
            plume
            + path("M-20 -7 Q-20 -36 0 -42 Q20 -36 20 -7 Q0 -18 -20 -7Z", "silver", "#3a4448", 1)
            + rim
            + cheek
            + disc(0, -19, 3.4, "red", "gold", 1.2)
        )

    def hat_crown(self):
        return (
            disc(0, -28, 6.5, self.hair)
            + path(
                "M-12 -23 L-14 -38 L-6 -32 L0 -42 L6 -32 L14 -38 L12 -23 Q0 -27 -12 -23Z",
                "gold",
                "#7a4a10",
                1,
            )
            + disc(0, -31, 2.6, "red")
            + path("M-18 -27 H18", line="gold", thick=2)
        )

    def hat_feathers(self):
        """Two pheasant feathers on a crown."""
        body = ""
        for side in (-1, 1):
            d = f"M{side * 6} -32 Q{side * 16} -62 {side * 40} -60 Q{side * 54} -56 {side * 58} -40"
            body += path(d, line="#5e2412", thick=5) + path(
                d, line="#e0a84c", thick=2.2, more=' stroke-dasharray="5 4"'
            )
        return body + self.hat_crown()

    def hat_turban(self):
        return (
            path("M-19 -8 Q-22 -34 0 -35 Q22 -34 19 -8 Q0 -18 -19 -8Z", "amber", "#8a5a1c", 1)
            + path("M-18 -13 Q0 -26 17 -21 M-16 -22 Q0 -32 15 -27", line="#8a5a1c", thick=1.3)
            + path("M17 -14 l11 8 l-3 6 l-9 -8Z", "amber", "#8a5a1c", 1)
        )

    def hat_straw(self):
        return path(
            "M-34 -8 Q-10 -36 0 -44 Q10 -36 34 -8 Q0 -18 -34 -8Z", "roofstraw", "#6d4f24", 1.2
        ) + path(
            "M0 -44 L-22 -13 M0 -44 L-8 -17 M0 -44 L8 -17 M0 -44 L22 -13",
            line="#6d4f24",
            thick=0.9,
            opacity=0.6,
        )

    def hat_hood(self):
        return path(
            "M-20 20 Q-28 -34 0 -38 Q28 -34 20 20 Q21 -8 12 -17 Q0 -22 -12 -17 Q-21 -8 -20 20Z",
            self.dark,
            "#1f2a2e",
            1,
        )

    def hat_lotus(self):
        """A Taoist's lotus crown."""
        petals = "".join(
            group(path("M0 0 Q-7 -9 0 -17 Q7 -9 0 0Z", "jade", "gold", 1), 0, -24, turn=t)
            for t in (-60, 60, -30, 30, 0)
        )
        return disc(0, -27, 6, self.hair) + petals + path("M-16 -27 H16", line="gold", thick=1.8)

    def hat_bald(self):
        return disc(-5, -15, 1, self.line) + disc(0, -16, 1, self.line) + disc(5, -15, 1, self.line)

    def hat_flowers(self):
        bun = disc(-2, -31, 10, self.hair) + disc(9, -27, 7, self.hair)
        petals = "".join(
            disc(-14 + dx, -21 + dy, 3.6, "#e58a8a", "#b8504e", 0.6)
            for dx, dy in ((0, -4), (4, -1), (2, 4), (-3, 4), (-4, -1))
        )
        return (
            bun + petals + disc(-14, -21, 2, "amber") + path("M-14 -14 v9", line="gold", thick=1.4)
        )

    def hat_buns(self):
        body = ""
        for side in (-1, 1):
            body += disc(side * 15, -25, 9, self.hair)
            body += path(
                f"M{side * 9} -20 Q{side * 15} -14 {side * 20} -18", line=self.trim, thick=3
            )
            body += path(f"M{side * 16} -15 l{side * 4} 14", line=self.trim, thick=2)
        return body

    def hat_phoenix(self):
        """Hair piled high under a golden phoenix."""
        wings = "".join(
            path(
                f"M0 -30 Q{s * 12} -48 {s * 26} -44 Q{s * 20} -38 {s * 24} -33"
                f" Q{s * 14} -32 0 -25Z",
                "gold",
                "#7a4a10",
                0.9,
            )
            for s in (-1, 1)
        )
        pearls = "".join(
            path(f"M{s * 19} -30 v14", line="gold", thick=1) + disc(s * 19, -15, 2, "#fff")
            for s in (-1, 1)
        )
        return disc(0, -31, 12, self.hair) + wings + disc(0, -37, 4, "red", "gold", 1.2) + pearls

    def hat_pins(self):
        return (
            path("M-12 -22 Q-20 -44 2 -42 Q22 -42 12 -22Z", self.hair)
            + path("M-22 -34 L20 -27", line="gold", thick=2)
            + disc(-23, -34, 3, "jade", "gold", 1)
            + path("M19 -26 v8", line="gold", thick=1.2)
            + disc(19, -16, 2, "red")
        )

    def mark(self):
        kind = self.traits["mark"]
        if kind == "eyepatch":
            return path("M-18 -10 Q0 -6 18 6", line="#15100e", thick=1.6) + path(
                "M-13 -2 Q-8 -6 -2 -2 Q-2 6 -7 8 Q-13 6 -13 -2Z", "#15100e"
            )
        if kind == "scar":
            return path("M9 -11 L13 11", line="#a8452e", thick=1.8)
        if kind == "tattoo":
            return path("M-14 6 q4 -4 6 0 q-1 4 -4 3", line="#33506a", thick=1.4)
        return ""

    def clothes(self):
        """Shoulders and chest, down to y 100."""
        shoulders = "M-12 27 Q-40 32 -47 52 L-52 100 H52 L47 52 Q40 32 12 27 Q0 36 -12 27Z"
        if self.woman:
            shoulders = "M-10 28 Q-31 33 -37 52 L-42 100 H42 L37 52 Q31 33 10 28 Q0 36 -10 28Z"
        body = path(shoulders, self.colour, self.dark, 1.2)
        body += path(
            "M-30 60 Q-26 80 -30 100 M30 60 Q26 80 30 100", line=self.dark, thick=1.4, opacity=0.6
        )
        body += path(
            "M-12 26 L10 62 L2 66 L-19 30Z M12 26 L-10 62 L-2 66 L19 30Z", self.trim, self.dark, 0.9
        )
        dress = self.traits["dress"]
        if dress == "armour":
            body += self.armour()
        elif dress == "fur":
            body += "".join(
                disc(x, 34 + abs(x) * 0.22, 8, "#7a5a3c", "#4b3320", 0.8) for x in range(-40, 41, 8)
            )
        elif dress == "cloak":
            body += (
                path(
                    "M-13 25 Q-50 30 -58 100 H-34 Q-34 52 -8 34Z M13 25 Q50 30 58 100 H34 Q34 52 8 34Z",
                    "lacquer",
                    "#3a0d07",
                    1,
                )
                + disc(-11, 33, 3.4, "gold")
                + disc(11, 33, 3.4, "gold")
            )
        return body

    def armour(self):
        scales = "".join(
            path(f"M{x - 5} {y} q5 7 10 0", line=self.dark, thick=1.3)
            for y in range(52, 98, 8)
            for x in range(-26 + (y // 8 % 2) * 5, 30, 10)
        )
        chest = path("M-27 46 Q0 56 27 46 L30 100 H-30Z", self.light, self.dark, 1.2) + scales
        mirror = disc(0, 70, 11, "gold", "#7a4a10", 1) + disc(0, 70, 7.5, "silver")
        guards = ""
        for side in (-1, 1):
            guards += path(
                f"M{side * 20} 33 Q{side * 46} 30 {side * 54} 56 Q{side * 40} 64 {side * 28} 56Z",
                "gold",
                "#7a4a10",
                1,
            )
            guards += path(
                f"M{side * 26} 38 Q{side * 42} 38 {side * 48} 54", line="#7a4a10", thick=1.3
            )
        return chest + mirror + guards

    def bust(self):
        return self.hair_behind() + self.clothes() + self.head()

    def standing(self, weapon="", kind=""):
        """The whole person, feet at y 290, with the weapon they carry."""
        skirt = "M-34 96 Q-46 190 -58 272 Q0 288 58 272 Q46 190 34 96Z"
        feet = path("M-30 270 q-14 18 6 20 h14 v-18Z M30 270 q14 18 -6 20 h-14 v-18Z", "ink")
        folds = path(
            "M-14 116 Q-24 200 -28 274 M14 116 Q24 200 28 274 M0 116 V280",
            line=self.dark,
            thick=1.8,
            opacity=0.55,
        )
        panel = path("M-13 112 L-17 266 Q0 272 17 266 L13 112Z", self.trim, self.dark, 1)
        hem = path("M-57 264 Q0 280 57 264", line="gold", thick=3)
        belt = box(-36, 98, 72, 14, 4, "lacquer", "gold", 1.4) + disc(
            0, 105, 8, "jade", "gold", 1.8
        )
        sleeves, hands = "", ""
        for side in (-1, 1):
            sleeves += path(
                f"M{side * 36} 42 Q{side * 62} 62 {side * 66} 112 L{side * 72} 152"
                f" Q{side * 52} 158 {side * 42} 138 Q{side * 44} 100 {side * 32} 78Z",
                self.colour,
                self.dark,
                1.3,
            )
            sleeves += path(
                f"M{side * 71} 146 Q{side * 54} 152 {side * 43} 134", line=self.trim, thick=4.5
            )
            hands += disc(side * 60, 150, 7, self.skin, self.line, 1)
        by_hilt = kind in HILTED_ARMS
        height = 78 if by_hilt else 118
        held = group(weapon, 61, height, 1.45 if kind in LONG_ARMS else 0.85) if kind else ""
        return (
            self.hair_behind()
            + feet
            + path(skirt, self.colour, self.dark, 1.4)
            + panel
            + folds
            + hem
            + self.clothes()
            + belt
            # A sleeve would hide a fan or a sword's guard.
            + (sleeves + held if by_hilt or kind == "fan" else held + sleeves)
            + hands
            + self.head()
        )

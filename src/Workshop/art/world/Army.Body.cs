using System.Numerics;

namespace Workshop;

public static partial class Army
{
    /// <summary>One soldier in one pose, from his boots to what he carries.</summary>
    sealed class Body(Solid m, Soldier kind, Corps corps, Motion motion, float[] pose, Vector3 team, bool rides)
    {
        readonly bool _leads = kind == Soldier.General || corps == Corps.Command;

        // From afar a weapon must be thicker than life, and what is smaller than a hand only costs time.
        readonly bool _near = Solid.Lod == 0;
        readonly float _bold = Solid.Lod == 0 ? 1 : 1.7f;

        Vector3 ArmyMetal => _leads ? _gold : Metal(team);

        public void Build()
        {
            m.Push();
            m.Tr(0, 0, At(Joint.Z));
            if (!rides)
            {
                m.Tr(0, .06f * MathF.Min(1, -At(Joint.Fall) / 86), 0);
                m.RX(At(Joint.Fall));
            }

            m.Tr(0, rides ? 0 : At(Joint.Hip), 0);
            Leg(-1);
            Leg(1);
            m.RY(At(Joint.Yaw));
            m.RX(At(Joint.Pitch));
            m.RZ(At(Joint.Roll));
            Trunk();
            Cape();
            Carry(m, corps, team);
            var neck = Head();
            var (right, left) = (Arm(-1), Arm(1));
            Arms(right, left);
            if (corps == Corps.Command)
            {
                MarkNeck(m, neck);
            }

            m.Pop();
        }

        float At(Joint joint) => pose[(int)joint];

        /// <param name="side">1 for the left one.</param>
        void Leg(int side)
        {
            m.Push();
            m.Tr(side * .105f, 0, 0);
            if (rides)
            {
                m.RZ(side * 26);
                m.RX(-48);
            }
            else
            {
                m.RX(At(side > 0 ? Joint.LH : Joint.RH));
            }

            m.Cyl(default, new(0, -.29f, 0), .105f, .085f, 6, _dark);
            m.Tr(0, -.29f, 0);
            m.RX(rides ? 62 : At(side > 0 ? Joint.LK : Joint.RK));
            m.Cyl(default, new(0, _near ? -.26f : -.33f, 0), .085f, _near ? .07f : .1f, 6, _boot);
            if (_near)
            {
                m.Box(0, -.33f, .045f, .13f, .09f, .25f, _boot, .85f, .8f);
            }

            m.Pop();
        }

        void Trunk()
        {
            var armour = _leads ? _gold : kind switch
            {
                Soldier.Archer => team * .8f,
                Soldier.Horse => ArmyMetal * .8f,
                _ => team * .45f,
            };
            m.Cyl(new(0, -.17f, 0), new(0, .12f, 0), .27f, .185f, 8, team, 0, .7f);
            m.Box(0, .06f, 0, .37f, .46f, .25f, armour, 1.16f, 1.05f);
            m.Cyl(new(0, .08f, 0), new(0, .15f, 0), .215f, .215f, 8, Solid.C(0x5A2E1E), caps: false);
            for (int row = 0; row < 2 && _near; row++)
            {
                m.Box(0, .2f + row * .14f, .125f, .3f + row * .03f, .1f, .035f, armour * 1.25f);
            }

            m.Mat = FaceMesh.Metal;
            var shoulder = kind == Soldier.Archer && !_leads ? team * 1.2f : ArmyMetal;
            for (int side = -1; side <= 1; side += 2)
            {
                if (_near)
                {
                    m.Ball(side * .265f, .47f, 0, .125f, .1f, .14f, shoulder, 0, 0, -.4f);
                }
                else
                {
                    m.Box(side * .275f, .41f, 0, .18f, .13f, .22f, shoulder * .8f, .6f, .7f);
                }
            }

            m.Mat = FaceMesh.Plain;
        }

        void Cape()
        {
            if (_leads || kind == Soldier.Horse)
            {
                m.Push();
                m.Tr(0, .5f, -.14f);
                m.RX(-8 - (motion == Motion.Run ? 28 : 0));
                m.Box(0, _leads ? -.78f : -.5f, -.02f, _leads ? .72f : .5f, _leads ? .8f : .52f, .04f, team * 1.15f,
                    .7f, 1, 0, .7f);
                m.Pop();
            }
        }

        /// <summary>Answers where the neck is.</summary>
        Matrix4x4 Head()
        {
            m.Push();
            m.Tr(0, .54f, 0);
            m.RY(At(Joint.HY));
            m.RX(At(Joint.HP));
            var neck = m.M;
            if (corps == Corps.Command)
            {
                m.Cyl(new(0, -.04f, 0), new(0, .06f, 0), .09f, .08f, 6, skin);
            }
            else if (kind == Soldier.Archer && !_leads)
            {
                Face(m, _near);
                Hat(m, team, ArmyMetal);
            }
            else
            {
                Face(m, _near);
                Helmet(m, team, ArmyMetal, _leads ? .46f : .28f, motion == Motion.Run ? -62 : -25);
            }

            m.Pop();
            return neck;
        }

        /// <summary>Answers where its hand is.</summary>
        Vector3 Arm(int side)
        {
            bool isLeft = side > 0;
            m.Push();
            m.Tr(side * .27f, .42f, 0);
            m.RX(At(isLeft ? Joint.LA : Joint.RA));
            m.RZ(side * At(isLeft ? Joint.LO : Joint.RO));
            m.Cyl(default, new(0, -.23f, 0), .078f, .065f, 6, team);
            m.Tr(0, -.23f, 0);
            if (!isLeft && At(Joint.Pull) > 0 && kind == Soldier.Archer)
            {
                m.RZ(128 * At(Joint.Pull));
            }

            m.RX(At(isLeft ? Joint.LE : Joint.RE));
            m.Cyl(default, new(0, -.2f, 0), .068f, .055f, 6, isLeft && kind == Soldier.Archer ? Solid.C(0x5A3A28) : skin * .95f);
            if (_near)
            {
                m.Ball(0, -.23f, 0, .065f, .07f, .065f, skin);
            }

            var hand = Vector3.Transform(new Vector3(0, -.23f, 0), m.M);
            m.Pop();
            return hand;
        }

        void Arms(Vector3 right, Vector3 left)
        {
            if (kind is Soldier.Spear or Soldier.Horse)
            {
                Spear(right);
            }

            if (kind is Soldier.Sword or Soldier.General)
            {
                Sword(right);
            }

            if (kind is Soldier.Spear or Soldier.Sword && !_leads)
            {
                Shield(left);
            }

            if (kind == Soldier.Archer)
            {
                Bow(left);
                Quiver();
            }
        }

        /// <summary>What a hand holds keeps its own slant, however the body leans.</summary>
        void Take(Vector3 hand, float slant)
        {
            var turned = m.M;
            turned.M41 = turned.M42 = turned.M43 = 0;
            m.Push();
            m.M = turned * Matrix4x4.CreateTranslation(hand);
            m.RY(-At(Joint.Yaw));
            m.RX(slant - At(Joint.Pitch));
        }

        void Spear(Vector3 hand)
        {
            float slant = rides ? (motion is Motion.Idle or Motion.Cheer ? 8 : 78)
                : motion == Motion.Run ? At(Joint.WP) - 40
                : At(Joint.WP);
            float length = rides ? 1.25f : 1.15f;
            Take(hand, slant);
            m.Cyl(new(0, -.75f, 0), new(0, length, 0), .022f * _bold, .022f * _bold, _near ? 5 : 3, _wood);
            m.Mat = FaceMesh.Metal;
            m.Cyl(new(0, length, 0), new(0, length + .4f, 0), .05f * _bold, 0, 4, _steel * 1.6f);
            m.Mat = FaceMesh.Plain;
            m.Cyl(new(0, length - .16f, 0), new(0, length, 0), .065f * _bold, .03f, 4, team * 1.15f);
            m.Pop();
        }

        void Sword(Vector3 hand)
        {
            Take(hand, motion == Motion.Idle ? 25 : At(Joint.WP));
            m.Cyl(new(0, -.08f, 0), new(0, .1f, 0), .024f, .024f, 5, Solid.C(0x5A1E1A));
            m.Box(0, .1f, 0, .16f, .035f, .07f, _gold);
            m.Mat = FaceMesh.Metal;
            m.Box(0, .13f, 0, .075f * _bold, _leads ? .85f : .66f, .022f * _bold, _steel * 1.5f, .55f, 1);
            m.Mat = FaceMesh.Plain;
            m.Pop();
        }

        void Shield(Vector3 hand)
        {
            Take(hand, 0);
            m.Tr(0, 0, .07f);
            m.Box(0, -.4f, 0, .52f, .78f, .05f, team * 1.15f, .85f, 1);
            m.Mat = FaceMesh.Metal;
            m.Cyl(new(0, 0, .025f), new(0, 0, .1f), .13f, 0, 6, _gold);
            m.Mat = FaceMesh.Plain;
            m.Pop();
        }

        void Bow(Vector3 hand)
        {
            Take(hand, motion == Motion.Shoot ? 0 : 40);
            float pull = At(Joint.Pull);
            int step = _near ? 1 : 2;
            for (int i = -4; i < 4; i += step)
            {
                m.Cyl(Place(i), Place(i + step), Thickness(i), Thickness(i + step), _near ? 5 : 3, Solid.C(0x8A4E26));
            }

            float end = .07f - .256f * (1 + .35f * pull);
            var nock = new Vector3(0, 0, end - .36f * pull);
            m.Cyl(new(0, .64f, end), nock, .007f, .007f, 3, _bone);
            m.Cyl(new(0, -.64f, end), nock, .007f, .007f, 3, _bone);

            // Without one the arrow shrinks; it never vanishes, since all frames have the same triangles.
            float arrow = pull > .5f ? 1 : 1e-3f;
            m.Cyl(nock, new(0, 0, .2f), .012f * arrow, .012f * arrow, 4, _wood);
            m.Cyl(new(0, 0, .2f), new(0, 0, .3f), .03f * arrow, 0, 4, _steel);
            m.Pop();

            Vector3 Place(int part) => new(0, part * .16f, .07f - .016f * part * part * (1 + .35f * pull));
            float Thickness(int part) => (.03f - MathF.Abs(part) * .003f) * _bold;
        }

        void Quiver()
        {
            m.Push();
            m.Tr(-.1f, .18f, -.2f);
            m.RZ(-22);
            m.Cyl(new(0, -.12f, 0), new(0, .3f, 0), .06f, .075f, 6, Solid.C(0x6A3C22));
            m.Box(0, .3f, 0, .08f, .16f, .08f, _bone, 1.6f, 1.6f);
            m.Pop();
        }
    }
}

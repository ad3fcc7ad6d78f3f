namespace Shared;

/// <summary>The four generals of a gold card draw, with the chances of every difficulty.</summary>
[Table]
public sealed partial class CSVActivityGoldCardNew
{
    public sealed partial class Item
    {
        public int id;
        public int groupType;
        public int nCardID1;
        public int nCardID2;
        public int nCardID3;
        public int nCardID4;
        public string nCardDes1;
        public string nCardDes2;
        public string nCardDes3;
        public string nCardDes4;
        /// <summary>Three chances for each card and difficulty.</summary>
        public int nCard1_Easy1;
        public int nCard1_Easy2;
        public int nCard1_Easy3;
        public int nCard1_Normal1;
        public int nCard1_Normal2;
        public int nCard1_Normal3;
        public int nCard1_Hard1;
        public int nCard1_Hard2;
        public int nCard1_Hard3;
        public int nCard2_Easy1;
        public int nCard2_Easy2;
        public int nCard2_Easy3;
        public int nCard2_Normal1;
        public int nCard2_Normal2;
        public int nCard2_Normal3;
        public int nCard2_Hard1;
        public int nCard2_Hard2;
        public int nCard2_Hard3;
        public int nCard3_Easy1;
        public int nCard3_Easy2;
        public int nCard3_Easy3;
        public int nCard3_Normal1;
        public int nCard3_Normal2;
        public int nCard3_Normal3;
        public int nCard3_Hard1;
        public int nCard3_Hard2;
        public int nCard3_Hard3;
        public int nCard4_Easy1;
        public int nCard4_Easy2;
        public int nCard4_Easy3;
        public int nCard4_Normal1;
        public int nCard4_Normal2;
        public int nCard4_Normal3;
        public int nCard4_Hard1;
        public int nCard4_Hard2;
        public int nCard4_Hard3;
        public int nSection1_EasyPercent;
        public int nSection1_NormalPercent;
        public int nSection1_HardPercent;
        public int nSection2_EasyPercent;
        public int nSection2_NormalPercent;
        public int nSection2_HardPercent;
        public int nSection3_EasyPercent;
        public int nSection3_NormalPercent;
        public int nSection3_HardPercent;
    }
}

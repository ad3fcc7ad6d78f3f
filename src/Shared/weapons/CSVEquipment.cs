namespace Shared;

/// <summary>War equipment at every star.</summary>
[Table]
public sealed partial class CSVEquipment
{
    /// <summary>All that is owned counts, placed or not, up to the first piece that the table doesn't know.</summary>
    public int PowerOf(velmorprotocol.EquipmentAsset? owned) => (owned?.AssetData ?? [])
        .Select(piece => (Row: GetItem(piece.EquipmentTypeID), Levels: piece.AttributeLevel))
        .TakeWhile(piece => piece.Row is not null)
        .Sum(piece => piece.Row!.nLevelZhanli + piece.Row.PowerOfAttributes(piece.Levels));

    public sealed partial class Item
    {
        public CSVEquipmentLevelInfo.Item? Family => CSVEquipmentLevelInfo.Instance().GetItem(nBaseTypeID);

        public (int Type, string Values)[] Attributes =>
            [(nAttrType1, strAttrParam1), (nAttrType2, strAttrParam2), (nAttrType3, strAttrParam3)];

        /// <summary>What each of an attribute's three levels costs.</summary>
        public string[] PricesOf(int attribute) => attribute switch
        {
            0 => [strLevelUPParam1_0, strLevelUPParam1_1, strLevelUPParam1_2],
            1 => [strLevelUPParam2_0, strLevelUPParam2_1, strLevelUPParam2_2],
            2 => [strLevelUPParam3_0, strLevelUPParam3_1, strLevelUPParam3_2],
            _ => [],
        };

        /// <summary>What an attribute is worth one level higher, by the level reached.</summary>
        public string[] TextsOf(int attribute) => attribute switch
        {
            0 => [strAttrDesParam1_0, strAttrDesParam1_1, strAttrDesParam1_2],
            1 => [strAttrDesParam2_0, strAttrDesParam2_1, strAttrDesParam2_2],
            2 => [strAttrDesParam3_0, strAttrDesParam3_1, strAttrDesParam3_2],
            _ => [],
        };

        public int PowerOfAttributes(List<int>? levels) =>
            Attributes.Zip(levels ?? [], (attribute, level) => attribute.Type == 0 ? 0 : level * nAttrZhanli).Sum();

        /// <summary>The effect's id, then four digits; the last is free for the star.</summary>
        public int id;
        public string strName;
        /// <summary>0 is not built yet.</summary>
        public int nStar;
        public int nMaxStar;
        public int nBaseTypeID;
        public int nEffectID;
        /// <summary>How many may stand in one formation.</summary>
        public int nLimitCount;
        public int nNextId;
        public string strIcon;
        public string strScale;
        /// <summary>{0} to {2} are the three attributes.</summary>
        public string strTotalDes;
        /// <summary>Price of building it or of this star.</summary>
        public string strOpenCondition;
        /// <summary>0 for none.</summary>
        public int nAttrType1;
        /// <summary>Value at each attribute level.</summary>
        public string strAttrParam1;
        public int nAttrType2;
        public string strAttrParam2;
        public int nAttrType3;
        public string strAttrParam3;
        /// <summary>Price of raising the attribute from that level.</summary>
        public string strLevelUPParam1_0;
        public string strLevelUPParam1_1;
        public string strLevelUPParam1_2;
        public string strLevelUPParam2_0;
        public string strLevelUPParam2_1;
        public string strLevelUPParam2_2;
        public string strLevelUPParam3_0;
        public string strLevelUPParam3_1;
        public string strLevelUPParam3_2;
        /// <summary>Describes the attribute one level higher.</summary>
        public string strAttrDesParam1_0;
        public string strAttrDesParam1_1;
        public string strAttrDesParam1_2;
        public string strAttrDesParam2_0;
        public string strAttrDesParam2_1;
        public string strAttrDesParam2_2;
        public string strAttrDesParam3_0;
        public string strAttrDesParam3_1;
        public string strAttrDesParam3_2;
        public string strAdvStarDesc;
        /// <summary>Power of each attribute level.</summary>
        public int nAttrZhanli;
        /// <summary>Power of the equipment itself.</summary>
        public int nLevelZhanli;
    }
}
